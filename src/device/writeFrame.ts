import { log } from '../platform/log'
import { pause } from '../platform/pause'
import type { Characteristics, Discovery } from './deviceFamilies'
import type { OperationQueue } from './OperationQueue'
import { buildWrapHeader } from './protocol/frames'

const BETWEEN_WRITES = 100

/** Counts the frames sent to "WB" trainers, whichever they were. */
let wrapSequence = -1

/** Writes one frame the way the trainer's family wants it, and answers whether that worked. */
export async function writeFrame(
  frame: Uint8Array<ArrayBuffer>,
  { label, characteristics }: Discovery,
  queue: OperationQueue,
): Promise<boolean> {
  if (label === 'WC' || label === 'NE') {
    const { command } = characteristics
    if (!command) return false
    return attempt(10, queue, async () => {
      await pause(BETWEEN_WRITES)
      await command.write(frame, label === 'WC')
    })
  }
  return writeWrapped(frame, characteristics, queue)
}

async function writeWrapped(
  frame: Uint8Array<ArrayBuffer>,
  { write, command }: Characteristics,
  queue: OperationQueue,
): Promise<boolean> {
  if (!write || !command) return false
  const sequence = wrapSequence++
  const written = [
    await attempt(5, queue, () => write.write(buildWrapHeader(sequence, frame.length, 0x22), true)),
    await attempt(5, queue, () => command.write(frame, false)),
    await attempt(5, queue, () => write.write(buildWrapHeader(sequence, frame.length, 0x33), true)),
  ]
  return written.every(Boolean)
}

/** Tries until it works, the attempts are used up or the connection is gone. The bytes themselves are never logged. */
export async function attempt(
  times: number,
  queue: OperationQueue,
  write: () => Promise<void>,
): Promise<boolean> {
  for (let left = times - 1; left >= 0 && !queue.closed; left--) {
    try {
      await write()
      return true
    } catch (error) {
      log('write failed', { left }, error)
      if (left > 0) await pause(BETWEEN_WRITES)
    }
  }
  return false
}
