import { TabsModel } from '../../navigation/TabsModel'
import { ConsultationList } from './ConsultationList'

const tabs = [
  ['全部', '0,1,2,4,5'],
  ['待付款', '0'],
  ['待接诊', '1'],
  ['接诊中', '2'],
  ['已完成', '4,5'],
] as const

export class MyConsultationsModel extends TabsModel<{ tab: number }> {
  readonly titles = tabs.map(([title]) => title)
  readonly lists = tabs.map(([, states]) => this.part(new ConsultationList(states)))
  override tab = this.args.tab

  /** Whatever the user did on another page, or in the window of a payment, may have changed an order, or made one. */
  override seenAgain() {
    this.renewLists()
  }
}
