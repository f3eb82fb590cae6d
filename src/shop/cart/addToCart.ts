import { type ApiResult, apiPost, responseDataList, SureSender } from '../../api'
import { readUserId } from '../../api/identity'
import { toInteger } from '../../api/read'
import { fetchCart } from './fetchCart'

/** By user and product. What became of a try may stay unknown for longer than the product's page is open. */
const senders = new Map<string, SureSender<number>>()

/**
 * Puts one more of a product into the cart. As long as the user hasn't seen that one has arrived whose answer was lost, their
 * next tap means the same one.
 */
export async function addToCart(productId: number, signal: AbortSignal): Promise<ApiResult> {
  const cart = await fetchCart(signal)
  // Sent now, nobody could tell later whether it has arrived.
  if (!cart.ok) return cart
  const key = `${readUserId()} ${productId}`
  const sender = senders.get(key) ?? new SureSender<number>(async ({ sent: before }, now) => now > before)
  senders.set(key, sender)
  return sender.send(piecesOf(cart, productId), () =>
    apiPost('veridaza/shopcart/addshopcart', { productid: String(productId), count: '1' }),
  )
}

const piecesOf = (cart: ApiResult, productId: number) =>
  responseDataList(cart)
    .filter(({ product_id }) => toInteger(product_id) === productId)
    .reduce((sum, { count }) => sum + (toInteger(count) ?? 0), 0)

/** The user sees what lies in the cart: whatever they add now is meant to be one more. */
export const settleAdditions = () => senders.clear()
