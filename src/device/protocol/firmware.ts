import { type Bytes, sumOf, uint32Bytes } from './bytes'
import { Command } from './codes'

const CHUNK = 128

export const FirmwareStep = { announce: 0, install: 1 } as const

/** What a trainer answers to an announced image and to the install command. */
export const FirmwareAnswer = {
  wrongSize: 0,
  wrongSum: 1,
  alreadyInstalled: 2,
  lowBattery: 3,
  ready: 4,
  installing: 5,
  failed: 6,
  done: 7,
} as const

/** What it answers to each part of the image. */
export const ChunkAnswer = { refused: 0, received: 1 } as const

/** `version` is the version's number in one byte. */
export function firmwarePayload(image: Bytes, version: number, step: 0 | 1): number[] {
  return [Command.firmware, ...uint32Bytes(image.length), ...uint32Bytes(sumOf(image)), version, 0, step]
}

/** The next part of the image, from `offset` on. */
export function firmwareChunkPayload(image: Uint8Array, offset: number): number[] {
  const chunk = image.subarray(offset, offset + CHUNK)
  return [Command.firmwareData, chunk.length, ...uint32Bytes(offset), ...chunk]
}

/** A firmware file is hexadecimal text. Answers nothing when the text can't be an image. */
export function decodeHexText(file: Uint8Array): Uint8Array | undefined {
  const text = new TextDecoder().decode(file)
  if (text.length % 2 !== 0 || !/^[0-9a-f]+$/i.test(text)) return undefined
  return Uint8Array.from({ length: text.length / 2 }, (_, i) =>
    Number.parseInt(text.slice(i * 2, i * 2 + 2), 16),
  )
}
