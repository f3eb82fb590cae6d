import type { State } from './state'

/** Something that waits to be paid, by the number that the app asks to pay. */
export interface Payment {
  title: string
  /** In yuan. */
  amount: number
  /** None once it's too late. */
  isOpen: () => boolean
  pay: (method: string) => void
}

export function addPayment(state: State, number: string, payment: Payment): void {
  state.payments.set(number, payment)
}

/** A number for an order, as long as those that users read out on the telephone. */
export function newOrderNumber(state: State): string {
  const [day = ''] = new Date().toISOString().replaceAll('-', '').split('T')
  return `${day}${String(state.nextId()).padStart(8, '0')}`
}
