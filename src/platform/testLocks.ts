import { vi } from 'vitest'

/** The locks of a browser, which unit tests lack: of those who ask for the same one, the first goes first. */
const lastTurns = new Map<string, Promise<unknown>>()
const held = new Set<string>()

function request<T>(name: string, work: () => Promise<T>): Promise<T> {
  const turn = Promise.allSettled([lastTurns.get(name)]).then(() => {
    held.add(name)
    return work().finally(() => held.delete(name))
  })
  lastTurns.set(name, turn)
  return turn
}

vi.stubGlobal('navigator', {
  locks: { request, query: async () => ({ held: [...held].map((name) => ({ name })) }) },
})
