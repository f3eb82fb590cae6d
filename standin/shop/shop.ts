import type { State, User } from '../state'
import type { Product } from './catalogue'
import type { Coupon } from './coupons'
import { newCoupons } from './coupons'
import type { ShopOrderEntry } from './orders'

export interface CartEntry {
  id: number
  product: Product
  count: number
}

export interface Address {
  id: number
  name: string
  phone: string
  province: string
  city: string
  area: string
  street: string
  checked: 0 | 1
  lable_id: number | null
}

export interface ProductComment {
  product: Product
  user: { name: unknown; avatar: unknown }
  content: string
  /** 1 good, 2 middling, 3 poor. */
  level: number
  images: string
  time: Date
  reply?: string
}

/** What belongs to one user. */
interface Customer {
  cart: CartEntry[]
  addresses: Address[]
  coupons: Coupon[]
}

interface Shop {
  customers: Map<User, Customer>
  /** The newest first. */
  orders: ShopOrderEntry[]
  comments: ProductComment[]
}

const kept = new WeakMap<State, Shop>()

export function shopOf(state: State): Shop {
  const shop = kept.get(state) ?? { customers: new Map(), orders: [], comments: [] }
  kept.set(state, shop)
  return shop
}

export function customerOf(state: State, user: User): Customer {
  const { customers } = shopOf(state)
  const customer = customers.get(user) ?? { cart: [], addresses: [], coupons: newCoupons(state.nextId) }
  customers.set(user, customer)
  return customer
}

export const addressBy = (state: State, user: User, id: unknown) =>
  customerOf(state, user).addresses.find((one) => one.id === Number(id))
