/*
 * Computes an eight-bit CRC by table lookup, the check byte of the O2Ring's packets and of the
 * command that asks for them.
 */
import type { Bytes } from './bytes'

const POLYNOMIAL = 0x07

/**
 * The bits shifted out on the left need no mask: storing into a Uint8Array keeps the low eight
 * only.
 */
const table = Uint8Array.from({ length: 256 }, (_, byte) => {
  let crc = byte
  for (let bit = 0; bit < 8; bit++) crc = (crc << 1) ^ (crc & 0x80 ? POLYNOMIAL : 0)
  return crc
})

export function crc8(bytes: Bytes, start = 0, count = bytes.length - start): number {
  let crc = 0
  for (let i = start; i < start + count; i++) crc = table[crc ^ bytes[i]]
  return crc
}
