import { config } from '../platform/config'
import { readToken } from './session'

/** The address that a frame may load, or none: only the app's own origin is loaded without encryption. */
export function frameAddress(address: string): URL | undefined {
  const url = parse(address)
  if (!url || url.origin === location.origin) return url
  if (url.protocol === 'http:') url.protocol = 'https:'
  return url.protocol === 'https:' ? url : undefined
}

/** Whether an address, or the origin of a message, belongs to the back end, which may act for the user. */
export function isOwnAddress(address: string): boolean {
  const url = parse(address)
  return !!url && [config.apiHost, config.webHost].some((host) => parse(host)?.origin === url.origin)
}

function parse(address: string): URL | undefined {
  return address && URL.canParse(address, location.href) ? new URL(address, location.href) : undefined
}

/** The back end's web pages know the user by the token without its first seven characters. */
const webToken = () => readToken().slice(7)

/** The address of a web page of the back end that shows something of the logged-in user. */
export function userPageAddress(path: string, query: Record<string, string | number> = {}): string {
  const values = new URLSearchParams({ token: webToken() })
  for (const [name, value] of Object.entries(query)) values.set(name, String(value))
  return `${config.apiHost}${path}?${values}`
}

/** Tells a web page which app shows it and, if it is one of the back end's, who the user is. */
export function addUrlParams(address: string): string {
  const token = webToken()
  const query = new URLSearchParams({
    ...(token && isOwnAddress(address) && { token }),
    'Build-Number': config.buildNumber,
    'App-Ver': `v${config.version}`,
    'Os-Type': 'Android',
    'User-Agent': '8',
    'App-Channel': 'qzvn',
  })
  return `${address}${address.includes('?') ? '&' : '?'}${query}`
}
