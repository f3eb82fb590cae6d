/** In hexadecimal, with small letters. Of a large file only a part at a time is in memory. */
export async function md5Of(file: Blob): Promise<string> {
  const { createMD5 } = await import('hash-wasm')
  const sum = await createMD5()
  await file.stream().pipeTo(new WritableStream({ write: (part) => void sum.update(part) }))
  return sum.digest()
}
