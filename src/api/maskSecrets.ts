import { asObject } from './json'

const SECRET =
  /password|token|otep|otpkey|^(name|nickname|username|real_?name|card|id_?(num|card|number)|tel|phone|mobile|email|address|code)$/i

/** Request data as it may stand in a report: passwords, tokens, names, numbers of people are masked. */
export function maskSecrets(data: unknown): unknown {
  if (Array.isArray(data)) return data.map(maskSecrets)
  const fields = asObject(data)
  if (!fields || data instanceof FormData) return typeof data === 'object' ? undefined : data
  return Object.fromEntries(
    Object.entries(fields).map(([key, value]) => [key, SECRET.test(key) ? '***' : maskSecrets(value)]),
  )
}
