/** Bytes that have arrived and are not read yet, oldest first. */
export class ReceiveBuffer {
  private store = new Uint8Array(512)
  private length = 0

  /** A view, good until the next change. */
  get bytes(): Uint8Array {
    return this.store.subarray(0, this.length)
  }

  append(bytes: Uint8Array) {
    const length = this.length + bytes.length
    if (length > this.store.length) {
      const larger = new Uint8Array(length * 2)
      larger.set(this.bytes)
      this.store = larger
    }
    this.store.set(bytes, this.length)
    this.length = length
  }

  /** Drops the oldest bytes. */
  discard(count: number) {
    this.store.copyWithin(0, count, this.length)
    this.length = Math.max(this.length - count, 0)
  }

  clear() {
    this.length = 0
  }
}
