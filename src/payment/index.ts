export { cancelOrder } from './cancelOrder'
export { choosePayMethod } from './choosePayMethod'
export { PaymentFrame } from './PaymentFrame'
export { type PayMethod, type Payment, payOrder } from './payOrder'
