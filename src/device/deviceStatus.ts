import { reactions } from '../api/reactions'
import type { Page } from '../navigation/Page'
import { log } from '../platform/log'
import { lookupText, type TextKey } from '../platform/texts'
import { showAppDialog } from '../ui/overlays/appDialog'
import { showToast } from '../ui/overlays/toast'
import { deviceManager } from './DeviceManager'

export const SENSOR_FAULT = 5
export const DEVICE_LOST = '设备已断开,请重新连接'

/** What the trainer means by its status codes. */
const statusTexts: Readonly<Partial<Record<number, TextKey>>> = {
  1: 'feichangbaoqianchaoshi',
  2: 'qingjianchafatoushifouyichang',
  3: 'chongdianzhong',
  4: 'dianliangguodi',
  [SENSOR_FAULT]: 'chuanganqiyichang',
}

export function deviceStatusText(code: number): string {
  if (code === 6) return '不支持该功能'
  const key = statusTexts[code]
  return key ? lookupText(key) : ''
}

export function showDeviceStatusToast(code: number) {
  const text = deviceStatusText(code)
  if (text) showToast(text)
}

/** Pages whose user is being told of a fault. */
const failing = new Set<Page>()

/**
 * Tells the user of this page that its device can't go on, and closes it once they know, however they closed the notice,
 * unless `onKnown` says what follows instead. Several codes in a row are one dialog. The back end hears of each, and by
 * `place` and `remark` where it happened.
 */
export function reportDeviceError(
  page: Page,
  code: number,
  place: string,
  remark: string,
  onKnown = () => page.close(),
) {
  const { device, protocolLabel } = deviceManager.connections.tovu
  const message = `[${place} 设备通信错误] error code = ${code},error message = ${deviceStatusText(code)}`
  const detail = `device = ${protocolLabel},SN = ${device?.name ?? '设备连接错误'},remark = ${remark}`
  log(message, detail)
  reactions.report({ message, detail, data: {} })
  if (failing.has(page)) return
  failing.add(page)
  setTimeout(async () => {
    if (page.isOpen) await showFault(code).closed
    failing.delete(page)
    if (page.isOpen) onKnown()
  }, 1000)
}

const showFault = (code: number) =>
  showAppDialog({
    message: deviceStatusText(code),
    buttonMode: 1,
    confirmText: lookupText('zhidao'),
    barrierDismissible: false,
  })
