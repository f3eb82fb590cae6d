import { readUserId } from '../api/identity'
import { asObject, parseObject } from '../api/json'
import { readOwnedString, writeOwnedString } from '../platform/stored'

const KEY = 'begunTexts'

const readAll = () => parseObject(readOwnedString(KEY, readUserId())) ?? {}

/** What the user who is logged in was writing under this name when the phone closed the app. */
export const readBegunTexts = <Texts extends object = Readonly<Record<string, string>>>(name: string) =>
  asObject(readAll()[name]) as Texts | undefined

/** Without texts there's nothing to go on with any more. */
export function storeBegunTexts(name: string, texts?: object) {
  const userId = readUserId()
  const { [name]: earlier, ...others } = readAll()
  // Nobody's texts would wait for whoever logs in next.
  if (!userId || !(texts || earlier)) return
  const all = texts ? { ...others, [name]: texts } : others
  writeOwnedString(KEY, Object.keys(all).length ? JSON.stringify(all) : '', userId)
}

/**
 * Stores under this name what the user who is logged in now goes on writing. A page may outlive its session, and somebody else
 * may be logging in.
 */
export function begunTextsOf(name: string) {
  const owner = readUserId()
  return (texts?: object) => {
    if (readUserId() === owner) storeBegunTexts(name, texts)
  }
}

/** They go with the session. */
export const forgetBegunTexts = () => writeOwnedString(KEY, '', 0)
