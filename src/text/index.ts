/** The bytes of a name as the trainer reads it. The code table is fetched with the first name. */
export async function encodeGbk(text: string): Promise<number[]> {
  const { GbkCodec } = await import('./GbkCodec')
  return GbkCodec.encode(text)
}
