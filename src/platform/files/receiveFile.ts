/** How long a download may stand still. */
const PATIENCE = 15_000
/** In bytes. What has arrived is left to the browser in parts of this size: it puts them on the disk where memory is short. */
const PART = 4_194_304

/** In bytes. The total is 0 where the server doesn't tell it, and that of the packed file where it packs. */
export interface DownloadProgress {
  readonly received: number
  readonly total: number
}

/** Receives a whole file, however large, or fails. The request has to take the signal along, which ends what stands still. */
export async function receiveFile(
  request: (signal: AbortSignal) => Promise<Response>,
  onProgress: (progress: DownloadProgress) => void,
): Promise<Blob> {
  const stop = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const waitForMore = () => {
    clearTimeout(timer)
    timer = setTimeout(() => stop.abort(), PATIENCE)
  }
  waitForMore()
  try {
    const { status, headers, body } = await request(stop.signal)
    if (status !== 200 || !body) throw new Error(`status ${status}`)
    const total = Number(headers.get('content-length'))
    const parts: Blob[] = []
    const chunks: Uint8Array<ArrayBuffer>[] = []
    let received = 0
    for await (const chunk of chunksOf(body)) {
      waitForMore()
      chunks.push(chunk)
      received += chunk.length
      if (received >= (parts.length + 1) * PART) parts.push(new Blob(chunks.splice(0)))
      onProgress({ received, total })
    }
    return new Blob([...parts, ...chunks], { type: headers.get('content-type') ?? '' })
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
