import { config } from '../../platform/config'

/** The address that a frame may load, or none: only the app's own origin is loaded without encryption. */
export function frameAddress(address: string): URL | undefined {
  const url = parse(address)
  if (!url || url.origin === location.origin) return url
  if (url.protocol === 'http:') url.protocol = 'https:'
  return url.protocol === 'https:' ? url : undefined
}

/** Whether a page or a message comes from the back end, which may act for the user. */
export function isOwnOrigin(address: string): boolean {
  const url = parse(address)
  return !!url && [config.apiHost, config.webHost].some((host) => parse(host)?.origin === url.origin)
}

function parse(address: string): URL | undefined {
  return address && URL.canParse(address, location.href) ? new URL(address, location.href) : undefined
}
