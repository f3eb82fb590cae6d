import type { BluetoothScanner, Peripheral } from '../platform/bluetooth'

export const SCAN_TIME = 4000

/** Scans once, and answers the first device that fits as soon as it's seen. */
export function findDevice(
  scanner: BluetoothScanner,
  fits: (device: Peripheral) => boolean,
): Promise<Peripheral | undefined> {
  return new Promise((resolve) => {
    scanner.start(SCAN_TIME)
    const look = () => {
      const device = scanner.results.find(fits)
      if (!device && scanner.scanning) return
      stop()
      scanner.stop()
      resolve(device)
    }
    const stop = scanner.onChange(look)
    look()
  })
}
