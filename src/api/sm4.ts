import { config } from '../platform/config'

/** SM4's substitute for each byte. */
const substituteDigits =
  'd690e9fecce13db716b614c228fb2c052b679a762abe04c3aa441326498606999c4250f491ef987a33540b43edcfac62' +
  'e4b31ca9c908e89580df94fa758f3fa64707a7fcf37317ba83593c19e6854fa8686b81b27164da8bf8eb0f4b70569d35' +
  '1e240e5e6358d1a225227c3b01217887d40046579fd327524c3602e7a0c4c89eeabf8ad240c738b5a3f7f2cef96115a1' +
  'e0ae5da49b341a55ad933230f58cb1e31df6e22e8266ca60c02923ab0d534e6fd5db3745defd8e2f03ff6a726d6c5b51' +
  '8d1baf92bbddbc7f11d95c411f105ad80ac13188a5cd7bbd2d74d012b8e5b4b08969974a0c96777e65b9f109c56ec684' +
  '18f07dec3adc4d2079ee5f3ed7cb3948'

// What a round makes of each of a word's four bytes.
let first: Int32Array
let second: Int32Array
let third: Int32Array
let fourth: Int32Array

let encryptionKeys: Int32Array
let decryptionKeys: Int32Array

let isPrepared = false

/** Works the tables out when they're first needed, so that the start of the app doesn't wait for them. */
function prepare() {
  if (isPrepared) return
  isPrepared = true
  const substitutes = fromHex(substituteDigits)
  first = mixTable(substitutes, 24)
  second = mixTable(substitutes, 16)
  third = mixTable(substitutes, 8)
  fourth = mixTable(substitutes, 0)
  encryptionKeys = roundKeys(substitutes, config.sm4Key)
  decryptionKeys = encryptionKeys.toReversed()
}

/** Encrypts a text into hexadecimal digits. */
export function sm4EncryptEcb(text: string): string {
  return toHex(encrypt(text))
}

/** Decrypts a text of hexadecimal digits; a damaged one throws. */
export function sm4DecryptEcb(hex: string): string {
  return decrypt(fromHex(hex))
}

/** What travels in both directions: the encrypted JSON text under a single key. */
interface Sealed {
  readonly global_encrypt_data: string
}

export function sealText(text: string): Sealed {
  return { global_encrypt_data: toBase64(encrypt(text)) }
}

/** The JSON text inside an encrypted reply; anything else than an encrypted reply throws. */
export function decryptGlobalData(body: string): string {
  const sealed: unknown = JSON.parse(body)
  const data = (sealed as { global_encrypt_data?: unknown } | null)?.global_encrypt_data
  if (typeof data !== 'string') throw new Error('the reply is not encrypted')
  return decrypt(fromBase64(data))
}

function encrypt(text: string): Uint8Array {
  prepare()
  const bytes = new TextEncoder().encode(text)
  const padding = 16 - (bytes.length % 16)
  const padded = new Uint8Array(bytes.length + padding).fill(padding)
  padded.set(bytes)
  return cipherBlocks(padded, encryptionKeys)
}

function decrypt(bytes: Uint8Array): string {
  if (bytes.length === 0) return ''
  if (bytes.length % 16 !== 0) throw new Error('cipher text of a broken length')
  prepare()
  const padded = cipherBlocks(bytes, decryptionKeys)
  const plain = padded.subarray(0, Math.max(0, padded.length - padded.at(-1)!))
  return new TextDecoder('utf-8', { fatal: true }).decode(plain)
}

/** Encrypts each block of 16 bytes; with the round keys in reverse order it decrypts. */
function cipherBlocks(bytes: Uint8Array, keys: Int32Array): Uint8Array {
  const result = new Uint8Array(bytes.length)
  const from = new DataView(bytes.buffer)
  const to = new DataView(result.buffer)
  for (let at = 0; at < bytes.length; at += 16) {
    let a = from.getInt32(at)
    let b = from.getInt32(at + 4)
    let c = from.getInt32(at + 8)
    let d = from.getInt32(at + 12)
    for (let round = 0; round < 32; round += 4) {
      a ^= mix(b ^ c ^ d ^ keys[round]!)
      b ^= mix(c ^ d ^ a ^ keys[round + 1]!)
      c ^= mix(d ^ a ^ b ^ keys[round + 2]!)
      d ^= mix(a ^ b ^ c ^ keys[round + 3]!)
    }
    to.setInt32(at, d)
    to.setInt32(at + 4, c)
    to.setInt32(at + 8, b)
    to.setInt32(at + 12, a)
  }
  return result
}

function mix(word: number): number {
  return first[word >>> 24]! ^ second[(word >>> 16) & 255]! ^ third[(word >>> 8) & 255]! ^ fourth[word & 255]!
}

function mixTable(substitutes: Uint8Array, shift: number): Int32Array {
  return Int32Array.from(substitutes, (byte) => {
    const word = byte << shift
    return word ^ rotated(word, 2) ^ rotated(word, 10) ^ rotated(word, 18) ^ rotated(word, 24)
  })
}

/** The key text's 16 characters are the key's bytes. */
function roundKeys(substitutes: Uint8Array, keyText: string): Int32Array {
  const key = new DataView(Uint8Array.from(keyText, (character) => character.charCodeAt(0)).buffer)
  const words = [0xa3b1bac6, 0x56aa3350, 0x677d9197, 0xb27022dc].map((word, i) => word ^ key.getInt32(4 * i))
  for (let round = 0; round < 32; round++) {
    const constant = wordOf((i) => 7 * (4 * round + i))
    const mixed = words[round + 1]! ^ words[round + 2]! ^ words[round + 3]! ^ constant
    const word = wordOf((i) => substitutes[(mixed >>> (24 - 8 * i)) & 255]!)
    words.push(words[round]! ^ word ^ rotated(word, 13) ^ rotated(word, 23))
  }
  return Int32Array.from(words.slice(4))
}

/** Puts four bytes together, the first one highest. */
function wordOf(byteAt: (i: number) => number): number {
  return [0, 1, 2, 3].reduce((word, i) => (word << 8) | (byteAt(i) & 255), 0)
}

function rotated(word: number, bits: number): number {
  return (word << bits) | (word >>> (32 - bits))
}

function toHex(bytes: Uint8Array): string {
  const digits = new Uint8Array(2 * bytes.length)
  for (let i = 0; i < bytes.length; i++) {
    digits[2 * i] = digitCode(bytes[i]! >> 4)
    digits[2 * i + 1] = digitCode(bytes[i]! & 15)
  }
  return new TextDecoder().decode(digits)
}

function fromHex(digits: string): Uint8Array {
  const bytes = new Uint8Array(digits.length >> 1)
  for (let i = 0; i < bytes.length; i++)
    bytes[i] = (digitValue(digits.charCodeAt(2 * i)) << 4) | digitValue(digits.charCodeAt(2 * i + 1))
  return bytes
}

/** The letters follow the digits in the alphabet with some distance. */
function digitCode(value: number): number {
  return value + (value > 9 ? 87 : 48)
}

function digitValue(code: number): number {
  return (code & 15) + (code > 57 ? 9 : 0)
}

function toBase64(bytes: Uint8Array): string {
  // Read as UTF-16 with a zero behind each, the bytes become one character each.
  return btoa(new TextDecoder('utf-16le').decode(new Uint16Array(bytes)))
}

function fromBase64(text: string): Uint8Array {
  const binary = atob(text)
  const bytes = new Uint8Array(binary.length)
  for (let i = 0; i < bytes.length; i++) bytes[i] = binary.charCodeAt(i)
  return bytes
}
