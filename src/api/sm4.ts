// Only the cipher: the library's main entry brings its elliptic curves along.
import sm4 from 'sm-crypto/src/sm4/index.js'
import { config } from '../platform/config'

const key = [...config.sm4Key].map((character) => character.charCodeAt(0))
const options = { mode: 'ecb', padding: 'pkcs#7', output: 'array' } as const

function encrypt(text: string): Uint8Array {
  return Uint8Array.from(sm4.encrypt(Array.from(new TextEncoder().encode(text)), key, options))
}

function decrypt(bytes: Uint8Array): string {
  if (bytes.length === 0) return ''
  if (bytes.length % 16 !== 0) throw new Error('cipher text of a broken length')
  const plain = Uint8Array.from(sm4.decrypt(Array.from(bytes), key, options))
  return new TextDecoder('utf-8', { fatal: true }).decode(plain)
}

/** Encrypts a text into hexadecimal digits. */
export function sm4EncryptEcb(text: string): string {
  return Array.from(encrypt(text), (byte) => byte.toString(16).padStart(2, '0')).join('')
}

/** Decrypts a text of hexadecimal digits; a damaged one throws. */
export function sm4DecryptEcb(hex: string): string {
  return decrypt(Uint8Array.from(hex.match(/../g) ?? [], (digits) => Number.parseInt(digits, 16)))
}

/** The wire form of a request's data. No data stays no data, and an empty text stays one. */
export function encryptRequestData(data: unknown): unknown {
  if (data === undefined || data === null || data === '') return data
  return { global_encrypt_data: toBase64(encrypt(JSON.stringify(data))) }
}

/** The JSON text inside an encrypted reply; anything else than an encrypted reply throws. */
export function decryptGlobalData(body: string): string {
  const sealed: unknown = JSON.parse(body)
  const data = (sealed as { global_encrypt_data?: unknown } | null)?.global_encrypt_data
  if (typeof data !== 'string') throw new Error('the reply is not encrypted')
  return decrypt(fromBase64(data))
}

function toBase64(bytes: Uint8Array): string {
  let binary = ''
  for (const byte of bytes) binary += String.fromCharCode(byte)
  return btoa(binary)
}

function fromBase64(text: string): Uint8Array {
  return Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
}
