import { asObject } from '../../api'
import { record, text } from '../../api/read'
import { config } from '../../platform/config'
import { log } from '../../platform/log'
import { deviceManager } from '../DeviceManager'
import type { Firmware } from '../pages'
import { versionNumber } from './versionNumber'

const ANSWER_TIME = 15_000

const Offer = record({ version: text.or(''), url: text.or(''), md5: text.or('').from('chksum') })

/** The firmware that the maker offers for the connected trainer, if it's newer than `installed`. */
export async function findNewFirmware(installed: number, signal: AbortSignal): Promise<Firmware | undefined> {
  const deviceName = deviceManager.knownDeviceName()
  const type = firmwareType(deviceName, deviceManager.connections.tovu.protocolLabel)
  if (!installed || !deviceName || !type) return
  try {
    const query = new URLSearchParams({ type, sn: deviceName })
    const response = await fetch(`${config.firmwareHost}Api/common/updateApp?${query}`, {
      signal: AbortSignal.any([signal, AbortSignal.timeout(ANSWER_TIME)]),
    })
    const { code, result } = asObject(await response.json()) ?? {}
    if (code !== 200 || !Array.isArray(result)) return
    const offer = Offer.fromJson(result[0] ?? {})
    if (offer.version && offer.md5 && installed < versionNumber(offer.version)) return offer
  } catch (error) {
    log('no answer about firmware', error)
  }
}

/** Under which name the update service keeps a trainer's firmware; none when the trainer's name is too short to tell. */
export function firmwareType(deviceName: string, protocolLabel: string): string | undefined {
  let type = /^W[BCD]$/.test(protocolLabel) ? 'WB' : protocolLabel
  if (/NE|ZL/.test(deviceName)) {
    if (deviceName.length < 4) return
    type = deviceName.slice(0, 4)
  }
  if (deviceName.includes('R')) type = deviceName.slice(0, 2)
  return type.startsWith('R') ? `${type}_MCU` : type
}
