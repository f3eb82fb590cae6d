/*
 * Runs `BackKey` against a stubbed history of four entries, depths 0 to 3. A move asked of the
 * browser stays pending until a test refuses it or announces an arrival. Each test starts at depth
 * 3 with no move pending, since getting there only pushes entries.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { BackKey } from './BackKey'

/** The moves that the app has asked for: each can be refused. */
let moves: ((reason: DOMException) => void)[]
let backKey: BackKey
const onBack = vi.fn()

/** The browser arrives at an entry, whoever wanted that. */
let arriveAt: (depth: number) => void

beforeEach(async () => {
  moves = []
  onBack.mockClear()
  const entries = [0, 1, 2, 3].map((depth) => ({ key: depth }))
  const browser = { currentEntry: { index: 0 }, entries: () => entries, traverseTo }
  function traverseTo() {
    const committed = new Promise((_, refuse) => moves.push(refuse))
    return { committed, finished: committed.finally() }
  }
  vi.stubGlobal('navigation', browser)
  vi.stubGlobal('location', { search: '' })
  vi.stubGlobal('history', { state: null, replaceState() {}, pushState: () => browser.currentEntry.index++ })
  vi.stubGlobal('window', {
    addEventListener: (_: string, moved: (event: object) => void) => {
      arriveAt = (depth) => {
        browser.currentEntry.index = depth
        moved({ state: { depth } })
      }
    },
  })
  backKey = new BackKey(onBack)
  await open(3)
})

async function open(depth: number) {
  backKey.setDepth(depth)
  await Promise.resolve()
}

async function refuse(move: number) {
  moves[move]!(new DOMException('', 'InvalidStateError'))
  // The refusal passes through several promises before `BackKey` forgets the move, so one
  // microtask wouldn't do.
  await new Promise(setImmediate)
}

test('a move that the browser refuses is no crash, and the next press counts', async () => {
  await open(2)
  await refuse(0)
  arriveAt(2)
  expect(onBack).toHaveBeenCalledOnce()
})

test('a refusal that comes after the next move has begun leaves that one alone', async () => {
  await open(2)
  // One entry too far: `BackKey` at once begins a second move, from 1 to 2.
  arriveAt(1)
  arriveAt(2)
  await open(1)
  // Now the third move is pending. Were it forgotten too, arriving at 1 would count as a press.
  await refuse(0)
  arriveAt(1)
  expect(onBack).not.toHaveBeenCalled()
})
