import { type BannerAd, fetchBanners, hadBanners } from '../../api/banners'
import { sendUsageEvent } from '../../api/sendUsageEvent'
import type { AdviserServiceKind, TribeInfo } from '../../care'
import { ServiceChatPage, ServiceDescriptionPage } from '../../care/pages'
import { GeneralWebPage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { TabsModel } from '../../navigation/TabsModel'
import { chooseBelow } from '../../ui/pickers/chooseBelow'
import { TribePage, TribeSearchPage } from '../pages'
import { billOf, serviceOrderState } from './serviceOrderState'
import { TribeTabListModel } from './TribeTabListModel'

const tabs = [
  { title: '全部', type: 1 },
  { title: '我加入的', type: 2 },
  { title: '已购服务', type: 3 },
]

const orders = [
  { name: '综合排序', value: '' },
  { name: '内容数量', value: 'content_count' },
  { name: '成员数', value: 'member_count' },
  { name: '服务评分', value: 'service_score' },
] as const

/** What the use of each service is counted as. */
const usageEvents = { reportReading: 'qzvn_00013', healthAdvice: 'qzvn_00014' }

export class TribeCategoryModel extends TabsModel<{ initialTab?: number } | undefined> {
  readonly titles = tabs.map(({ title }) => title)
  readonly lists = tabs.map(({ type }) => this.part(new TribeTabListModel(type)))
  override tab = this.args?.initialTab ?? 1
  /** None until they have come, where their room is kept. */
  banners?: readonly BannerAd[] = hadBanners('tribes') ? undefined : []
  order: (typeof orders)[number] = orders[0]

  override start() {
    this.show(this.tab)
    this.loadBanners()
  }

  /** The user may have joined one, bought a service or read what was new. */
  override uncovered() {
    this.renewLists()
  }

  private async loadBanners() {
    this.banners = (await fetchBanners('tribes', this.signal)) ?? []
    this.notify()
  }

  chooseOrder(place: Element) {
    return this.once(async () => {
      const chosen = await chooseBelow(orders, {
        place,
        label: '排序',
        current: this.order,
        titleOf: ({ name }) => name,
      })
      if (!chosen || chosen === this.order) return
      this.order = chosen
      for (const list of this.lists) list.askFor(chosen.value)
      this.show(this.tab)
    })
  }

  search() {
    openPage(TribeSearchPage)
  }

  openBanner({ ad_associate_url: link, ad_description: title }: BannerAd) {
    if (/^(http|\/)/i.test(link)) return openPage(GeneralWebPage, { url: link, title })
    const tribeId = /^tovu/i.test(link) && new URLSearchParams(link.split('?')[1]).get('tribe_id')
    if (tribeId && /^\d+$/.test(tribeId)) openPage(TribePage, { tribeId: Number(tribeId) })
  }

  open({ id = 0 }: TribeInfo) {
    openPage(TribePage, { tribeId: id })
  }

  /** Whoever has a service goes on with it; others are told what it is. */
  openService(kind: AdviserServiceKind, tribe: TribeInfo, price: number) {
    if (!serviceOrderState(billOf(tribe, kind), kind))
      return openPage(ServiceDescriptionPage, { kind, tribe, price })
    sendUsageEvent(usageEvents[kind])
    openPage(ServiceChatPage, { kind, subject: String(tribe.doctor_id) })
  }
}
