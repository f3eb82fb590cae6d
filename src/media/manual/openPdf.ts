import { GlobalWorkerOptions, getDocument, type PDFPageProxy } from 'pdfjs-dist/legacy/build/pdf.mjs'
import workerUrl from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?worker&url'

GlobalWorkerOptions.workerSrc = workerUrl

/** What some documents need: the encodings of Chinese fonts that they don't bring along, and two kinds of pictures. */
const extras = import.meta.glob<string>(
  [
    '/node_modules/pdfjs-dist/cmaps/{GB-EUC,GBpc-EUC,GBK-EUC,GBKp-EUC,GBK2K,UniGB-UCS2,UniGB-UTF16}-{H,V}.bcmap',
    '/node_modules/pdfjs-dist/cmaps/Adobe-GB1-UCS2.bcmap',
    '/node_modules/pdfjs-dist/wasm/{jbig2,openjpeg}.wasm',
  ],
  { query: '?url&no-inline', import: 'default', eager: true },
)

async function fetchPart(url: string): Promise<Uint8Array> {
  const response = await fetch(url)
  if (!response.ok) throw new Error(`${url} was answered with ${response.status}`)
  return new Uint8Array(await response.arrayBuffer())
}

class Extras {
  async fetch({ filename }: { filename: string }) {
    const [, url] = Object.entries(extras).find(([path]) => path.endsWith(`/${filename}`)) ?? []
    if (!url) throw new Error(`${filename} isn't part of the app`)
    return fetchPart(url)
  }
}

/** Someone may read a page first where there is no network: the service worker keeps what has been asked for once. */
function keepExtras() {
  for (const url of Object.values(extras)) fetch(url, { priority: 'low' }).catch(() => {})
}

/** Once pdf.js has missed its worker it never asks for it again. So whoever opens a document makes sure of it first. */
export const fetchWorker = () => fetchPart(workerUrl)

/** Opens a PDF document and answers its pages. They can be drawn until it's closed. */
export async function openPdf(file: Blob): Promise<{ pages: PDFPageProxy[]; close: () => void }> {
  const task = getDocument({
    data: await file.arrayBuffer(),
    BinaryDataFactory: Extras,
    // Nothing in a document becomes code.
    isEvalSupported: false,
  })
  const document = await task.promise
  keepExtras()
  const numbers = Array.from({ length: document.numPages }, (_, at) => at + 1)
  return {
    pages: await Promise.all(numbers.map((number) => document.getPage(number))),
    close: () => task.destroy(),
  }
}
