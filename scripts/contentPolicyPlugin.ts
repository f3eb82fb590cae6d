import { createHash } from 'node:crypto'
import { type Plugin, type Rollup, runnerImport } from 'vite'

/**
 * Writes into the built page what it may run, load and ask: nothing that anybody injects runs. In development there is
 * no policy, since the server injects scripts and styles itself.
 */
export function contentPolicyPlugin(): Plugin {
  let hosts: string[] = []
  return {
    name: 'content-policy',
    apply: 'build',
    enforce: 'post',
    async configResolved({ env }) {
      const settings = Object.entries(env).map(([name, value]) => [
        `import.meta.env.${name}`,
        JSON.stringify(value),
      ])
      const { module } = await runnerImport<typeof import('../src/platform/config')>(
        '/src/platform/config.ts',
        { define: Object.fromEntries(settings) },
      )
      hosts = module.serviceHosts
    },
    generateBundle: (_options, bundle) => addPolicy(bundle, hosts),
  }
}

function addPolicy(bundle: Rollup.OutputBundle, hosts: string[]) {
  const page = bundle['index.html']
  if (page?.type !== 'asset') return
  const html = String(page.source)
  const policy = `<meta http-equiv="Content-Security-Policy" content="${contentPolicy(html, hosts)}" />`
  page.source = html.replace('<meta charset="UTF-8" />', (charset) => `${charset}\n    ${policy}`)
}

export function contentPolicy(html: string, hosts: string[]): string {
  const scripts = [...html.matchAll(/<script type="importmap">(.*?)<\/script>/gs)].map(
    ([, script = '']) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`,
  )
  const origins = new Set(hosts.filter((host) => URL.canParse(host)).map((host) => new URL(host).origin))
  const anywhere = "'self' https: data: blob:"
  return Object.entries({
    'default-src': "'self'",
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...scripts].join(' '),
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
