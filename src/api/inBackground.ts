import { log } from '../platform/log'
import type { Task, TextWork } from './textWorker'

/** In characters. To encrypt anything shorter doesn't hold up the page, even on a slow phone. */
const LONG_TEXT = 200_000

/**
 * Leaves long texts to a worker, so that the page goes on meanwhile. Short ones are worked on at once, and so are all
 * where the worker fails.
 */
export function inBackground<Name extends keyof TextWork, Result>(
  name: Name,
  work: (...args: Parameters<TextWork[Name]>) => Result | Promise<Result>,
  longText = LONG_TEXT,
) {
  return async (...args: Parameters<TextWork[Name]>): Promise<Result | ReturnType<TextWork[Name]>> => {
    if (args[0].length >= longText) {
      try {
        return await inWorker<ReturnType<TextWork[Name]>>({ name, args })
      } catch (error) {
        log('text worker failed', name, error)
      }
    }
    return work(...args)
  }
}

let worker: Worker | undefined
let turn: Promise<unknown> = Promise.resolve()

/** One task after the other. */
function inWorker<Result>(task: Task): Promise<Result> {
  const done = turn.then(
    () =>
      new Promise<Result>((resolve, reject) => {
        worker ??= new Worker(new URL('./textWorker.ts', import.meta.url), { type: 'module' })
        worker.onmessage = ({ data }) => resolve(data)
        worker.onerror = (event) => {
          worker?.terminate()
          worker = undefined
          reject(event)
        }
        worker.postMessage(task)
      }),
  )
  turn = done.catch(() => {})
  return done
}
