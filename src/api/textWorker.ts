import { packText } from './compressedText'
import { decryptGlobalData, sealText, sm4DecryptEcb, sm4EncryptEcb } from './sm4'

/** What takes its time with a long text; see `inBackground`. */
const work = {
  decryptGlobalData,
  packText,
  sm4DecryptEcb,
  sm4EncryptEcb,
  /** As the body of a request that the page needn't touch any more. */
  sealText: (text: string) => new Blob([JSON.stringify(sealText(text))]),
}

export type TextWork = typeof work

export interface Task {
  readonly name: keyof TextWork
  readonly args: readonly unknown[]
}

self.onmessage = ({ data: { name, args } }: MessageEvent<Task>) => {
  const run = work[name] as (...args: readonly unknown[]) => unknown
  self.postMessage(run(...args))
}
