import { createHmac, randomUUID } from 'node:crypto'
import { type Context, Hono } from 'hono'
import { planVideoFolder } from './health/planVideos'
import { drawn, uploadedFile } from './media/pictures'
import type { State } from './state'

const bucket = 'stand-in'

/** The store of chat pictures, voice and videos and of the videos of plans, below "/oss/". */
export function objectStore(state: () => State): Hono {
  const app = new Hono()
  const credentials = {
    AccessKeyId: 'stand-in',
    AccessKeySecret: randomUUID(),
    SecurityToken: randomUUID(),
  }

  app.get('/sts-server/sts.php', (context) =>
    context.json({ ...credentials, Expiration: new Date(Date.now() + 3_600_000).toISOString() }),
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
    const key = context.req.path.replace(/^\/oss\//, '')
    if (key.startsWith(planVideoFolder) && !isSigned(context, key)) {
      return context.text('<Error><Code>AccessDenied</Code></Error>', 403)
    }
    if (/^films\/.+_cover\.jpg$/.test(key))
      return context.body(drawn('视频.jpg'), 200, { 'content-type': 'image/svg+xml' })
    // Every video that a user has posted shows the same short one.
    const playable = /^films\/qzvn_.+\.m3u8$/.test(key) ? 'films/breathing.m3u8' : key
    const file = state().files.get(playable)
    // A video's first frame, for its cover. Nothing here can read a film, so it's a drawn one.
    if (file?.type.startsWith('video/') && context.req.query('vframe/jpg/offset/0') !== undefined)
      return context.body(drawn('视频.jpg'), 200, { 'content-type': 'image/svg+xml' })
    return file ? uploadedFile(context, file) : context.notFound()
  })

  /** Version 1 of the store's header signature. */
  function isSigned({ req }: Context, key: string): boolean {
    const date = req.header('x-oss-date') ?? ''
    const token = req.header('x-oss-security-token')
    const isLate = !(Math.abs(Date.parse(date) - Date.now()) < 900_000)
    if (isLate || token !== credentials.SecurityToken) return false
    const signed = `GET\n\n\n${date}\nx-oss-date:${date}\nx-oss-security-token:${token}\n/${bucket}/${key}`
    const signature = createHmac('sha1', credentials.AccessKeySecret).update(signed).digest('base64')
    return req.header('authorization') === `OSS ${credentials.AccessKeyId}:${signature}`
  }

  return app
}
