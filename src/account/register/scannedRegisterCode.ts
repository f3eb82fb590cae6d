import { parseObject } from '../../api'

/**
 * What the referral field gets from a scanned text, which names the code in an address or a JSON object; undefined if the
 * field stays as it is.
 */
export function scannedRegisterCode(text: string): string | undefined {
  const scanned = text.trim()
  if (!scanned || scanned === 'null') return undefined
  const [, query] = /\?([^#]*)/.exec(scanned) ?? []
  const code = parseObject(scanned)?.register_code ?? new URLSearchParams(query).get('register_code')
  return typeof code === 'string' || typeof code === 'number' ? String(code) : ''
}
