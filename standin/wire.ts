import { createCipheriv, createDecipheriv } from 'node:crypto'

/** The key text's 16 characters are the key's bytes. */
export const defaultKeyText = 'a1c9e07df4b2e816'

/** What travels in both directions: one key that holds the encrypted JSON text. */
export interface Sealed {
  global_encrypt_data: string
}

export function seal(value: unknown, keyText: string): Sealed {
  const cipher = createCipheriv('sm4-ecb', Buffer.from(keyText, 'latin1'), null)
  const bytes = Buffer.concat([cipher.update(JSON.stringify(value), 'utf8'), cipher.final()])
  return { global_encrypt_data: bytes.toString('base64') }
}

export function unseal(sealed: Sealed, keyText: string): unknown {
  const decipher = createDecipheriv('sm4-ecb', Buffer.from(keyText, 'latin1'), null)
  const bytes = Buffer.concat([decipher.update(sealed.global_encrypt_data, 'base64'), decipher.final()])
  return JSON.parse(bytes.toString('utf8'))
}

export function isSealed(value: unknown): value is Sealed {
  return typeof (value as Sealed | null)?.global_encrypt_data === 'string'
}
