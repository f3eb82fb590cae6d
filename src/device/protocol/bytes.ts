/** Any list of byte values: an array while a payload is put together, a `Uint8Array` once it came over the air. */
export type Bytes = ArrayLike<number>

export function readUint16(bytes: Bytes, offset: number): number {
  return bytes[offset] * 256 + bytes[offset + 1]
}

export function readUint32(bytes: Bytes, offset: number): number {
  return readUint16(bytes, offset) * 65536 + readUint16(bytes, offset + 2)
}

const floatView = new DataView(new ArrayBuffer(4))

export function readFloatBE(bytes: Bytes, offset: number): number {
  floatView.setUint32(0, readUint32(bytes, offset))
  return floatView.getFloat32(0)
}

export function uint16Bytes(value: number): number[] {
  return [(value >>> 8) & 0xff, value & 0xff]
}

export function uint32Bytes(value: number): number[] {
  return [...uint16Bytes(value >>> 16), ...uint16Bytes(value)]
}

export function floatBytes(value: number): number[] {
  floatView.setFloat32(0, value)
  return uint32Bytes(floatView.getUint32(0))
}

export function sumOf(bytes: Bytes): number {
  let sum = 0
  for (let i = 0; i < bytes.length; i++) sum += bytes[i]
  return sum
}
