import { definePage } from '../navigation/Page'
import type { CartLine } from './cart/CartLine'
import type { ShopOrder } from './orders/ShopOrder'
import type { ShopProduct } from './products/ShopProduct'
import type { AfterSaleRecord } from './returns/AfterSaleRecord'
import type { ExpressCompany } from './returns/ExpressCompany'
import type { Progress } from './returns/Progress'

export interface ShopHomeArgs {
  /** Where the user comes from: 0 by a route, 1 from the games and the points centre, 2 from the service pack. */
  isJump: number
}

/** Everything that the shop sells. */
export const ShopHomePage = definePage<ShopHomeArgs>('ShopHomePage', () => import('./products/ShopHomePage'))

export interface ProductDetailArgs {
  id?: number
  /** In place of the id. */
  alias?: string
  /** Who has recommended it, and earns something if it's bought. */
  benefitUserId?: number
}

/** One product, and the ways to buy it. Answers false where the cart is surely as it was. */
export const ProductDetailPage = definePage<ProductDetailArgs, false>(
  'ProductDetailPage',
  () => import('./products/ProductDetailPage'),
)

/** What buyers said of a product. */
export const ProductReviewsPage = definePage<{ productId: number }>(
  'ProductReviewsPage',
  () => import('./products/ProductReviewsPage'),
)

export const CartPage = definePage('CartPage', () => import('./cart/CartPage'))

/** Orders lines of the cart. */
export const CartCheckoutPage = definePage<{ lines: readonly CartLine[] }>(
  'CartCheckoutPage',
  () => import('./checkout/CartCheckoutPage'),
)

/** Orders one product at once. */
export const BuyNowCheckoutPage = definePage<{ product: ShopProduct }>(
  'BuyNowCheckoutPage',
  () => import('./checkout/BuyNowCheckoutPage'),
)

export interface PointsCheckoutArgs {
  /** Of the goods, or of the record of a prize that was won. */
  id: number
  isPrize: boolean
}

/** Orders goods for beans, or a prize, that are shipped. */
export const PointsCheckoutPage = definePage<PointsCheckoutArgs>(
  'PointsCheckoutPage',
  () => import('./checkout/PointsCheckoutPage'),
)

export interface ShopOrderPayArgs {
  orderNo: string
  /** In yuan, as the checkout shows it. */
  amount: string
  /** What is paid for. One alone costs what the order does. */
  goods: readonly { title: string; price?: string }[]
}

/** Pays an order of the shop. */
export const ShopOrderPayPage = definePage<ShopOrderPayArgs>(
  'ShopOrderPayPage',
  () => import('./checkout/ShopOrderPayPage'),
)

/** What can be had for beans. */
export const PointsGoodsListPage = definePage(
  'PointsGoodsListPage',
  () => import('./points/PointsGoodsListPage'),
)

/** One of these. */
export const PointsGoodsDetailPage = definePage<{ id: string }>(
  'PointsGoodsDetailPage',
  () => import('./points/PointsGoodsDetailPage'),
)

/** Tasks that have earned beans. */
export const CompletedTasksPage = definePage(
  'CompletedTasksPage',
  () => import('./points/CompletedTasksPage'),
)

/** The user's orders, on one of the tabs 全部, 待付款, 待发货, 待收货, 已完成 and 售后. */
export const OrdersPage = definePage<{ tab: number }>('OrdersPage', () => import('./orders/OrdersPage'))

/** One order, whatever was paid for it and whether it's shipped. */
export const OrderDetailPage = definePage<{ orderNo: string }>(
  'OrderDetailPage',
  () => import('./orders/OrderDetailPage'),
)

/** Asks the shop to cancel an order that is paid. */
export const OrderCancellationPage = definePage<{ order: ShopOrder }>(
  'OrderCancellationPage',
  () => import('./orders/OrderCancellationPage'),
)

/** How that is going. Closes with true once the user has taken it back. */
export const RefundProgressPage = definePage<{ order: ShopOrder }, true>(
  'RefundProgressPage',
  () => import('./returns/RefundProgressPage'),
)

/** Who carries an order's parcel, and under which number. */
export const ExpressTrackingPage = definePage<{ orderNo: string }>(
  'ExpressTrackingPage',
  () => import('./orders/ExpressTrackingPage'),
)

/** What the user thinks of each product of an order. Closes with true once that is sent. */
export const ProductReviewPage = definePage<{ order: ShopOrder }, true>(
  'ProductReviewPage',
  () => import('./orders/ProductReviewPage'),
)

/** Asks for an invoice by mail. Closes with true once that is sent. */
export const ShopOrderInvoicePage = definePage<{ id: number; amount?: number }, true>(
  'ShopOrderInvoicePage',
  () => import('./invoices/ShopOrderInvoicePage'),
)

export interface ServiceOrderInvoiceArgs {
  orderItemId: string
  /** Whose name the invoice gets. */
  recipient: string
  /** In yuan, as text. */
  amount: string
}

/** The same for a consultation. */
export const ServiceOrderInvoicePage = definePage<ServiceOrderInvoiceArgs, true>(
  'ServiceOrderInvoicePage',
  () => import('./invoices/ServiceOrderInvoicePage'),
)

export const MyCouponsPage = definePage('MyCouponsPage', () => import('./coupons/MyCouponsPage'))

export interface ReturnApplicationArgs {
  record: AfterSaleRecord
  /** 1 to give goods back, 2 to exchange them. */
  kind: 1 | 2
}

/** Asks to give goods back, or to exchange them. Closes with true once that is sent. */
export const ReturnApplicationPage = definePage<ReturnApplicationArgs, true>(
  'ReturnApplicationPage',
  () => import('./returns/ReturnApplicationPage'),
)

export interface AfterSaleProgressArgs {
  /** Of the application. */
  id: number
  /** What the back end has already told of it. */
  progress?: Progress
}

/** How that is going, step by step. */
export const AfterSaleProgressPage = definePage<AfterSaleProgressArgs>(
  'AfterSaleProgressPage',
  () => import('./returns/AfterSaleProgressPage'),
)

/** Takes the number of the parcel with which goods come back. Closes with true once it's sent. */
export const ReturnShipmentPage = definePage<{ id: number }, true>(
  'ReturnShipmentPage',
  () => import('./returns/ReturnShipmentPage'),
)

/** Closes with the chosen one. */
export const ExpressCompanyPickerPage = definePage<void, ExpressCompany>(
  'ExpressCompanyPickerPage',
  () => import('./returns/ExpressCompanyPickerPage'),
)

export interface ShippingAddressListArgs {
  /** A tap on an address closes the page with its id. */
  chooses: boolean
}

/** Where the user's parcels go. */
export const ShippingAddressListPage = definePage<ShippingAddressListArgs, number>(
  'ShippingAddressListPage',
  () => import('./addresses/ShippingAddressListPage'),
)

/** One of these; without an id a new one. */
export const ShippingAddressFormPage = definePage<{ id?: number }>(
  'ShippingAddressFormPage',
  () => import('./addresses/ShippingAddressFormPage'),
)
