import type { TribeInfo } from '../../care'
import type { Page } from '../../navigation/Page'
import { config } from '../../platform/config'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'

/** Members of a partner's tribe have to know who sees their reports, each time that it has loaded. */
export class ReportStatement {
  private owed?: TribeInfo
  private dialog?: Overlay

  constructor(private readonly page: Page) {}

  tribeLoaded(tribe?: TribeInfo) {
    const isMember = tribe?.is_member === 1
    this.owed = isMember && tribe.popup_name === config.partnerTribeKey ? tribe : undefined
    this.show()
  }

  /** As soon as nothing lies above the tribe's page. */
  show() {
    if (!this.owed || !this.page.isCurrent) return
    const owner = this.owed.doctor?.users?.nickname ?? ''
    this.owed = undefined
    this.dialog?.close()
    this.dialog = showAppDialog({
      title: '顾问查看报告声明',
      message: `您已加入【${owner}】顾问的部落\n【请知晓】当您加入部落后，顾问将有权查看您以及您家人的呼吸训练报告、呼气测试报告和气道廓清报告。`,
      note: '如您不想顾问查您以及您家人的各项报告，可选择退出此顾问的部落。',
      buttonMode: 1,
      confirmText: '已知晓',
    })
  }
}
