import type { IncomingMessage, ServerResponse } from 'node:http'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import { type Connect, type Plugin, type PreviewServer, runnerImport, type ViteDevServer } from 'vite'

const ownPaths = /^\/(api|standin|backup|img|h5|oss|tts|location|firmware|firmware-files)\//

/** Serves the stand-in back end under the app's own address, in development and in the preview of a build. */
export function standInPlugin(): Plugin {
  return { name: 'stand-in-back-end', configureServer: mount, configurePreviewServer: mount }
}

async function mount(server: ViteDevServer | PreviewServer): Promise<void> {
  // Not before: who builds the app needs none.
  const { module } = await runnerImport<typeof import('./app')>(
    fileURLToPath(new URL('app.ts', import.meta.url)),
  )
  const print = (line: string) => server.config.logger.info(line, { timestamp: true })
  const standIn = module.createStandIn({
    keyText: server.config.env.VITE_SM4_KEY,
    print,
    server: server.httpServer,
  })
  const listener = getRequestListener(standIn.fetch, { overrideGlobalObjects: false })

  server.middlewares.use((request: IncomingMessage, response: ServerResponse, next: Connect.NextFunction) => {
    if (!ownPaths.test(request.url ?? '')) return next()
    listener(request, response)
  })
}
