import { type Bytes, readUint16 } from './bytes'
import { crc8 } from './crc8'
import type { ReceiveBuffer } from './ReceiveBuffer'
import type { Tell } from './reports'

const SHORTEST_PACKET = 8
const NO_READING = 127

/** Its packets start where a notification starts. */
export function parseCMS50KData(buffer: ReceiveBuffer, tell: Tell) {
  if (buffer.bytes.length < SHORTEST_PACKET) return
  readCms50(buffer.bytes, 0, tell)
  buffer.clear()
}

export function parseCMS50EData(buffer: ReceiveBuffer, tell: Tell) {
  const { bytes } = buffer
  const last = bytes.length - SHORTEST_PACKET
  for (let start = 0; start <= last; start++) {
    if (bytes[start] !== 0xeb || bytes[start + 1] !== 0x01) continue
    readCms50(bytes, start, tell)
    buffer.clear()
    return
  }
  // No packet starts here any more.
  if (last >= 0) buffer.discard(last + 1)
}

function readCms50(bytes: Bytes, start: number, tell: Tell) {
  const pulseRate = ((bytes[start + 2] & 2) << 6) | bytes[start + 3]
  if (pulseRate !== NO_READING) tell('onOximeterData', bytes[start + 4], pulseRate)
}

/** 55, command and its complement, two more bytes, length (low byte first), data, CRC. */
const O2RING_HEAD = 7
const O2RING_SHORTEST_BUFFER = 21
/** Far more than a packet of readings: a longer one is noise that looks like a packet's start. */
const O2RING_LONGEST = 1024

/** The packets of the O2Ring. */
export function parseLEPUData(buffer: ReceiveBuffer, tell: Tell) {
  const { bytes } = buffer
  if (bytes.length < O2RING_SHORTEST_BUFFER) return
  let read = 0
  for (let start = 0; start + O2RING_HEAD < bytes.length; start++) {
    if (bytes[start] !== 0x55 || bytes[start + 1] + bytes[start + 2] !== 0xff) continue
    const length = bytes[start + 5] + 256 * bytes[start + 6]
    const crcAt = start + O2RING_HEAD + length
    if (crcAt >= bytes.length || crc8(bytes, start, O2RING_HEAD + length) !== bytes[crcAt]) continue
    read = crcAt + 1
    start = crcAt
    if (length >= 2) tell('onOximeterData', bytes[crcAt - length], bytes[crcAt - length + 1])
  }
  buffer.discard(Math.max(read, bytes.length - O2RING_LONGEST))
}

/** Starts the stream of readings of both CMS50 models. */
export function buildCms50ReadCommand(): Uint8Array<ArrayBuffer> {
  return Uint8Array.of(0x9b, 0x01, (0x9b + 0x01) & 0x7f)
}

export function buildO2RingReadCommand(sequence: number): Uint8Array<ArrayBuffer> {
  const command = 0x17
  const head = [0xaa, command, 0xff - command, sequence & 0xff, (sequence >> 8) & 0xff, 0, 0]
  return Uint8Array.of(...head, crc8(head))
}

/** Each notification is one packet. */
export function parseBPData(buffer: ReceiveBuffer, tell: Tell) {
  const { bytes } = buffer
  if (bytes.length < SHORTEST_PACKET) return
  const [type, state] = bytes.subarray(4)
  if (type === 1 && state === 5 && bytes.length > 10) tell('onBloodPressureRealtime', bytes[10])
  if (type === 1 && state === 6 && bytes.length > 16) {
    tell('onBloodPressureResult', readUint16(bytes, 13), readUint16(bytes, 15))
  }
  if (type === 1 && state === 7) tell('onBloodPressureError', 3)
  buffer.clear()
}
