import { Hono } from 'hono'
import { uploadedFile } from './pictures'
import type { State } from './state'

/** The store of chat pictures, voice and videos, below "/oss/". */
export function objectStore(state: () => State): Hono {
  const app = new Hono()

  app.get('/sts-server/sts.php', (context) =>
    context.json({
      AccessKeyId: 'stand-in',
      AccessKeySecret: 'stand-in',
      SecurityToken: 'stand-in',
      Expiration: new Date(Date.now() + 3_600_000).toISOString(),
    }),
  )

  app.post('/', async (context) => {
    const { token, key, file } = await context.req.parseBody()
    if (token !== state().uploadToken) return context.json({ error: 'bad token' }, 401)
    if (!(file instanceof File)) return context.json({ error: 'no file' }, 400)
    const name = typeof key === 'string' && key ? key : `media/${state().nextId()}`
    state().files.set(name, { type: file.type, bytes: new Uint8Array(await file.arrayBuffer()) })
    return context.json({ key: name })
  })

  app.get('/*', (context) => {
    // What a video is made of: asked with a bare "?avinfo".
    if (context.req.query('avinfo') !== undefined) {
      return context.json({
        streams: [{ codec_type: 'audio' }, { codec_type: 'video', width: '1080', height: '1920' }],
      })
    }
    const file = state().files.get(context.req.path.replace(/^\/oss\//, ''))
    return file ? uploadedFile(context, file) : context.notFound()
  })

  return app
}
