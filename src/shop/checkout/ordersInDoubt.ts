import { readUserId } from '../../app/UserCenterModel'
import { readOwnedString, writeOwnedString } from '../../platform/stored'

/** Something that can be ordered, for money, for beans, or as a prize that was won. */
export type OrderedGoods = `${'product' | 'points' | 'prize'} ${number | undefined}`

const KEY = 'ordersInDoubt'

const read = (userId: number) => readOwnedString(KEY, userId).split(',').filter(Boolean)
const write = (userId: number, goods: readonly string[]) => writeOwnedString(KEY, goods.join(), userId)

/** Whether any of these goods stand in an order that the user may have made without hearing of it. */
export function isInDoubt(goods: readonly OrderedGoods[]): boolean {
  const doubtful = read(readUserId())
  return goods.some((one) => doubtful.includes(one))
}

/** Remembers that these goods may have been ordered, however often the app is closed. The answer takes that back. */
export function putInDoubt(goods: readonly OrderedGoods[]): () => void {
  const userId = readUserId()
  write(userId, [...read(userId), ...goods])
  return () => {
    const others = read(userId).filter((one) => !goods.some((settled) => settled === one))
    write(userId, others)
  }
}

/** The user has seen all their orders. */
export const settleDoubts = () => write(readUserId(), [])
