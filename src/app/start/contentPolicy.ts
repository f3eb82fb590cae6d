import { serviceHosts } from '../../platform/config'

/**
 * From now on nothing runs that anybody injects. In the page's HTML this would keep the browser from fetching the app's
 * script while it still reads the page.
 */
export function enforceContentPolicy() {
  const policy = document.createElement('meta')
  policy.httpEquiv = 'Content-Security-Policy'
  policy.content = contentPolicy(serviceHosts)
  document.head.append(policy)
}

export function contentPolicy(hosts: readonly string[]): string {
  const origins = new Set(hosts.filter((host) => URL.canParse(host)).map((host) => new URL(host).origin))
  const anywhere = "'self' https: data: blob:"
  return Object.entries({
    'default-src': "'self'",
    'script-src': "'self' 'wasm-unsafe-eval'",
    'connect-src': ["'self'", ...origins].join(' '),
    'img-src': anywhere,
    'media-src': anywhere,
    'frame-src': "'self' https:",
    'object-src': "'none'",
    'base-uri': "'none'",
    'form-action': "'none'",
  })
    .map(([directive, sources]) => `${directive} ${sources}`)
    .join('; ')
}
