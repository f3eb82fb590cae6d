import { apiGet, asObject } from '../../api'
import { toInteger } from '../../api/read'

/** How many goods lie in the user's cart, if that can be known. */
export async function fetchCartCount(signal: AbortSignal): Promise<number | undefined> {
  const reply = await apiGet('veridaza/shopcart/listshopcart', undefined, { signal })
  return reply.ok ? (toInteger(asObject(reply.data)?.count) ?? 0) : undefined
}
