import { type BannerAd, fetchBanners, hadBanners } from '../../api/banners'
import { sendUsageEvent } from '../../api/sendUsageEvent'
import type { TribeInfo } from '../../care'
import { ServiceChatPage, ServiceDescriptionPage } from '../../care/pages'
import { GeneralWebPage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { TabsModel } from '../../navigation/TabsModel'
import { chooseBelow } from '../../ui/pickers/chooseBelow'
import { TribePage, TribeSearchPage } from '../pages'
import { TribeTabListModel } from './TribeTabListModel'
import { billOf, type ServiceCardKind, serviceOrderState } from './tribeServices'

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

/** What belongs to each service: its talk with the adviser, and what its use is counted as. */
const services = {
  report: { service: 'reportReading', usageEvent: 'qzvn_00013' },
  heart: { service: 'healthAdvice', usageEvent: 'qzvn_00014' },
} as const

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
  openService(kind: ServiceCardKind, tribe: TribeInfo, price: number) {
    const { service, usageEvent } = services[kind]
    if (!serviceOrderState(billOf(tribe, kind), kind))
      return openPage(ServiceDescriptionPage, { kind: service, tribe, price })
    sendUsageEvent(usageEvent)
    openPage(ServiceChatPage, { kind: service, subject: String(tribe.doctor_id) })
  }
}
