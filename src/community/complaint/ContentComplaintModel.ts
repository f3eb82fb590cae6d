import { apiPost } from '../../api'
import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { showToast } from '../../ui/overlays/toast'
import type { ComplaintArgs } from '../pages'

const OTHER = '其他'
const titles = [
  '垃圾广告',
  '涉黄',
  '人身攻击',
  '有害信息',
  '内容侵权',
  '违法',
  '违规广告',
  '诈骗信息',
  '误导读者',
  OTHER,
]

interface ComplaintReason {
  readonly title: string
  sel: boolean
}

export class ContentComplaintModel extends GuardedPageModel<ComplaintArgs> {
  readonly reasons: readonly ComplaintReason[] = titles.map((title) => ({ title, sel: false }))
  description = ''
  showOther = false

  override start() {
    super.start()
    const { what, id } = this.args
    this.keepTexts(
      `举报 ${what} ${id}`,
      () => ({ description: this.description, chosen: this.chosen }),
      ({ description, chosen }) => {
        for (const reason of this.reasons) reason.sel = chosen.includes(reason.title)
        this.showOther = chosen.includes(OTHER)
        this.describe(description)
      },
    )
  }

  /** Nobody is asked: it's soon said again. */
  override async back() {
    this.close()
  }

  private get chosen(): string[] {
    return this.reasons.filter(({ sel }) => sel).map(({ title }) => title)
  }

  override get isBegun(): boolean {
    return this.description.trim() !== ''
  }

  toggle(reason: ComplaintReason) {
    reason.sel = !reason.sel
    this.showOther = reason.title === OTHER && reason.sel
    this.notify()
  }

  describe(description: string) {
    this.description = description
    this.notify()
  }

  async send() {
    const why = this.chosen.join()
    const content = this.description.trim()
    if (!why && !content) return showToast('举报原因请描述')
    const { what, id } = this.args
    const result = await this.sendOnce({ pid: String(id), content, why }, (body) =>
      apiPost(what === 'comment' ? 'social/pinglun/complaint' : 'social/content/complaint', body),
    )
    showToast(result.ok ? '已投诉,我们会尽快处理' : result.errorMsg || '失败')
    if (result.ok) this.close()
  }
}
