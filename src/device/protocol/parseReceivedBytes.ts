/*
 * Picks the parser by the device's label: a meter has its own, and the bytes of other devices are
 * scanned for frames, each of which goes on to its report reader.
 */
import type { ProtocolLabel } from '../deviceFamilies'
import { scanFrames } from './frames'
import { parseBPData, parseCMS50EData, parseCMS50KData, parseLEPUData } from './meters'
import type { ReceiveBuffer } from './ReceiveBuffer'
import { dispatchFrame, type Tell } from './reports'

/**
 * `satisfies` checks the keys against the known labels, while the declared type lets `meters` be
 * asked for any string.
 */
const meters: Partial<Record<string, (buffer: ReceiveBuffer, tell: Tell) => void>> = {
  CMS50K: parseCMS50KData,
  CMS50E: parseCMS50EData,
  O2Ring: parseLEPUData,
  RCEM: parseBPData,
} satisfies Partial<Record<ProtocolLabel, unknown>>

/** Tells everything that is complete and takes it out of the buffer. */
export function parseReceivedBytes(buffer: ReceiveBuffer, label: string, tell: Tell) {
  const parseMeter = meters[label]
  if (parseMeter) parseMeter(buffer, tell)
  else scanFrames(buffer, (kind, body) => dispatchFrame(kind, body, tell))
}
