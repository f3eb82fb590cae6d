/**
 * Something to pay. `payOrder` opens the payment service's page, and only the order's own state says that it's paid. The
 * page for it is an `OrderPayment` over a `PaymentModel`; `payFromSheet` pays an order of a list.
 */
export { cancelOrder } from './cancelOrder'
export { OrderPayment } from './OrderPayment'
export { OrderRecord } from './OrderRecord'
export { PayCountdown } from './PayCountdown'
export { PaymentModel } from './PaymentModel'
export { PriceBar } from './PriceBar'
export { payFromSheet } from './payFromSheet'
export { tellNewPrice } from './payOrder'
export { payableUntil, reloadUnpaid } from './payTime'
export { savedBetween } from './savedBetween'
