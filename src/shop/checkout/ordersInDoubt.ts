import { readUserId } from '../../api/identity'
import { readStoredList, writeStoredList } from '../../platform/stored'

/** Something that can be ordered, for money, for beans, or as a prize that was won. */
export type OrderedGoods = `${'product' | 'points' | 'prize'} ${number | undefined}`

/** Each user has a value of their own, since whoever logs in meanwhile settles nothing for them. */
const keyOf = (userId: number) => `ordersInDoubt_${userId}`

/** Whether any of these goods stand in an order that the user may have made without hearing of it. */
export function isInDoubt(goods: readonly OrderedGoods[]): boolean {
  const doubtful = readStoredList(keyOf(readUserId()))
  return goods.some((one) => doubtful.includes(one))
}

/** Remembers that these goods may have been ordered, however often the app is closed. The answer takes that back. */
export function putInDoubt(goods: readonly OrderedGoods[]): () => void {
  const key = keyOf(readUserId())
  writeStoredList(key, [...readStoredList(key), ...goods])
  return () => {
    const others = readStoredList(key).filter((one) => !goods.some((settled) => settled === one))
    writeStoredList(key, others)
  }
}

/** The user has seen all their orders. */
export const settleDoubts = () => writeStoredList(keyOf(readUserId()), [])
