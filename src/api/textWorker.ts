import { packText } from './compressedText'
import { encryptText, sm4DecryptEcb, sm4EncryptEcb } from './sm4'

/** What takes its time with a long text; see `inBackground`. */
const work = { encryptText, packText, sm4DecryptEcb, sm4EncryptEcb }

export type TextWork = typeof work

export interface Task {
  readonly name: keyof TextWork
  readonly args: readonly unknown[]
}

self.onmessage = ({ data: { name, args } }: MessageEvent<Task>) => {
  const run = work[name] as (...args: readonly unknown[]) => string
  self.postMessage(run(...args))
}
