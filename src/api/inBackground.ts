import { log } from '../platform/log'
import type { Task, TextWork } from './textWorker'

/** In characters. Nothing shorter holds up the page, even on a slow phone. */
const LONG_TEXT = 50_000

/**
 * Leaves long texts to a worker, so that the page goes on meanwhile. Short ones are worked on at once, and so are all
 * where the worker fails.
 */
export function inBackground<Name extends keyof TextWork>(name: Name, work: TextWork[Name]) {
  return async (...args: Parameters<TextWork[Name]>): Promise<string> => {
    if (args[0].length >= LONG_TEXT) {
      try {
        return await inWorker({ name, args })
      } catch (error) {
        log('text worker failed', name, error)
      }
    }
    return (work as (...args: unknown[]) => string)(...args)
  }
}

async function inWorker(task: Task): Promise<string> {
  const worker = new Worker(new URL('./textWorker.ts', import.meta.url), { type: 'module' })
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }) => resolve(data)
      worker.onerror = reject
      worker.postMessage(task)
    })
  } finally {
    worker.terminate()
  }
}
