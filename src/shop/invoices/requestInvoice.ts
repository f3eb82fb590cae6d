import { apiPost } from '../../api'

/** The whole text has to be an address to which mail can be sent. */
export const emailPattern = /^\w+([-+.]\w+)*@\w+([-.]\w+)*\.\w+([-.]\w+)*$/

interface InvoiceRequest {
  id: number | string
  /** Whose name it gets. */
  title: string
  mail: string
}

export const requestInvoice = (request: InvoiceRequest) =>
  apiPost('veridaza/order/shopkaipiao', { ...request })
