import { GbkCodec } from './GbkCodec'

/** The bytes of a name as the trainer reads it. */
export const encodeGbk = GbkCodec.encode
