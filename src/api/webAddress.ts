import { config } from '../platform/config'
import { readToken } from './identity'

/** The back end's web pages lie below these two addresses. */
const ownHosts = [config.apiHost, config.webHost]

/** The address that a frame may load, or none: of the app's own origin only the back end's pages, elsewhere any page. */
export function frameAddress(address: string): URL | undefined {
  const url = parse(address)
  if (!url) return undefined
  if (url.origin === location.origin) return isOwnAddress(address) ? url : undefined
  if (url.protocol === 'http:') url.protocol = 'https:'
  return url.protocol === 'https:' ? url : undefined
}

/**
 * Whether an address belongs to a web page of the back end. The app's own origin also has files that users uploaded:
 * there only what lies below the two hosts does, and no encoded slash may lead out of them on the server.
 */
export function isOwnAddress(address: string): boolean {
  const url = parse(address)
  if (!url) return false
  return ownHosts.map(parse).some((host) => {
    if (host?.origin !== url.origin) return false
    if (url.origin !== location.origin) return true
    return url.pathname.startsWith(host.pathname) && !/%2f|%5c/i.test(url.pathname)
  })
}

/** Whether a message with this origin comes from the back end, which may act for the user. Sandboxed pages send "null". */
export function isOwnOrigin(origin: string): boolean {
  return ownHosts.some((host) => parse(host)?.origin === origin)
}

function parse(address: string): URL | undefined {
  return address && URL.canParse(address, location.href) ? new URL(address, location.href) : undefined
}

/** The back end's web pages know the user by the token without its first seven characters. */
const webToken = () => readToken().slice(7)

/** The address of a web page of the back end that shows something of the logged-in user. */
export function userPageAddress(path: string, query: Record<string, string | number>): string {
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
