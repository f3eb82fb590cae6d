import { type Bytes, sumOf } from './bytes'
import type { ReceiveBuffer } from './ReceiveBuffer'

/**
 * A frame of the trainer: FF 55, the length of the payload, the payload, a check byte.
 * The payload's first byte tells what the frame is about.
 */
const SYNC = [0xff, 0x55]
const OVERHEAD = 4
export const MAX_PAYLOAD = 255

export function buildFrame(payload: Bytes): Uint8Array<ArrayBuffer> {
  if (payload.length > MAX_PAYLOAD) throw new RangeError(`A payload of ${payload.length} bytes fits no frame`)
  const frame = new Uint8Array(payload.length + OVERHEAD)
  frame.set([...SYNC, payload.length])
  frame.set(payload, 3)
  frame[frame.length - 1] = checkByte(frame.subarray(2, -1))
  return frame
}

/** Over the length byte and the payload. */
function checkByte(bytes: Bytes): number {
  return 0xff - (sumOf(bytes) % 256)
}

/** Gets the frame's kind and its body: payload and check byte. The body is a view that lives as long as the call. */
type FrameHandler = (kind: number, body: Uint8Array) => void

/**
 * Hands every sound frame to `onFrame` and takes what was read out of the buffer. A damaged frame is skipped as
 * a whole; an unfinished one waits for the rest of its bytes.
 */
export function scanFrames(buffer: ReceiveBuffer, onFrame: FrameHandler) {
  const { bytes } = buffer
  let position = 0
  try {
    for (;;) {
      position = findSync(bytes, position)
      const body = position + 3
      const end = position + OVERHEAD + bytes[position + 2]
      // The length itself may still be missing, which makes the end no number.
      if (!(end <= bytes.length)) return
      position = end
      if (checkByte(bytes.subarray(body - 1, end - 1)) === bytes[end - 1]) {
        onFrame(bytes[body], bytes.subarray(body, end))
      }
    }
  } finally {
    buffer.discard(position)
  }
}

/** Some trainers begin a frame with FF FF. Answers where noise ends when there is no frame yet. */
function findSync(bytes: Uint8Array, from: number): number {
  let i = from
  while (i < bytes.length) {
    const next = bytes[i + 1]
    if (bytes[i] === 0xff && (next === 0x55 || next === 0xff || next === undefined)) return i
    i++
  }
  return i
}

/** Surrounds each frame to a "WB" trainer: 0x22 before it, 0x33 after it, with one sequence number for both. */
export function buildWrapHeader(
  sequence: number,
  length: number,
  marker: 0x22 | 0x33,
): Uint8Array<ArrayBuffer> {
  return Uint8Array.of(sequence, sequence >> 8, marker, length, length >> 8)
}
