import { config } from '../../platform/config'
import { log } from '../../platform/log'
import { UserError } from '../../platform/UserError'
import type { Firmware } from '../pages'
import { decodeHexText } from '../protocol/firmware'

/** How long the download may stand still. */
const PATIENCE = 15_000

/** Answers the image, which is sound, or fails with a text for the user. `onProgress` hears percent. */
export async function downloadFirmware(
  firmware: Firmware,
  onProgress: (percent: number) => void,
): Promise<Uint8Array> {
  // What was damaged may lie in the browser's cache: the second try passes it by.
  const file = (await soundFile('default')) ?? (await soundFile('reload'))
  if (!file) throw new UserError('校对文件出错')
  const image = decodeHexText(file)
  if (image) return image
  const wrongLength = file.length === 0 || file.length % 2 !== 0
  throw new UserError(wrongLength ? `文件长度错误，length = ${file.length}` : '文件内容错误')

  async function soundFile(cache: RequestCache): Promise<Uint8Array | undefined> {
    const file = await download(firmware.url, cache, onProgress)
    const { md5 } = await import('hash-wasm')
    if ((await md5(file)) === firmware.md5.toLowerCase()) return file
    log('firmware file damaged', firmware.url)
  }
}

async function download(url: string, cache: RequestCache, onProgress: (percent: number) => void) {
  const abort = new AbortController()
  let timer = setTimeout(() => abort.abort(), PATIENCE)
  try {
    const { pathname, search } = new URL(url, location.origin)
    const response = await fetch(`${config.firmwareFileHost}${pathname.slice(1)}${search}`, {
      headers: { auth: config.firmwareAuth },
      cache,
      signal: abort.signal,
    })
    if (!response.ok || !response.body) throw new Error(`status ${response.status}`)
    const size = Number(response.headers.get('content-length'))
    const parts: Uint8Array<ArrayBuffer>[] = []
    let received = 0
    for await (const part of chunksOf(response.body)) {
      clearTimeout(timer)
      timer = setTimeout(() => abort.abort(), PATIENCE)
      parts.push(part)
      received += part.length
      if (size) onProgress(Math.min(100, Math.round((received / size) * 100)))
    }
    return new Uint8Array(await new Blob(parts).arrayBuffer())
  } catch (error) {
    log('firmware not downloaded', url, error)
    throw new UserError('固件下载失败，请检查网络后重试')
  } finally {
    clearTimeout(timer)
  }
}

async function* chunksOf(body: ReadableStream<Uint8Array<ArrayBuffer>>) {
  const reader = body.getReader()
  for (;;) {
    const { done, value } = await reader.read()
    if (done) return
    yield value
  }
}
