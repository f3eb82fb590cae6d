import { createHash } from 'node:crypto'
import { Hono } from 'hono'

/** Firmware files are hexadecimal text, two digits a byte. */
const image = Buffer.from(Array.from({ length: 3000 }, (_, at) => (at * 7) % 256))
const good = image.toString('hex')

const files: Record<string, string> = {
  good,
  damaged: `0${good.slice(1, -1)}f`,
  odd: good.slice(1),
}

const md5 = (text: string) => createHash('md5').update(text).digest('hex').toUpperCase()

/**
 * The maker's update service and the host of its files. Which of the files "good", "damaged" (not what its checksum
 * says) and "odd" (half a byte too short) is offered can be chosen: `PUT /firmware/offer` with `{ "file": "odd" }`.
 */
export function firmwareService(): { service: Hono; fileHost: Hono } {
  let offered = 'good'

  const service = new Hono()
  service.put('/offer', async (context) => {
    offered = (await context.req.json<{ file: string }>()).file
    return context.json({ file: offered })
  })
  service.get('/Api/common/updateApp', (context) => {
    const url = `https://firmware.example/${context.req.query('type')}/${offered}.txt`
    const chksum = md5(offered === 'odd' ? files.odd : good)
    return context.json({ code: 200, result: [{ version: '20.10.20.10', chksum, url }] })
  })

  const fileHost = new Hono()
  fileHost.get('/:type/:file{.+\\.txt}', (context) => {
    const text = files[context.req.param('file').replace('.txt', '')]
    if (!text || !context.req.header('auth')) return context.notFound()
    return context.text(text, 200, { 'content-length': String(text.length) })
  })
  return { service, fileHost }
}
