import { apiGet, apiPost, type JsonObject, SureSender } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { config } from '../../platform/config'
import { copyText } from '../../ui/copyText'
import { Form, unchecked } from '../../ui/forms/Form'
import { uploading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { ExpressCompanyPickerPage } from '../pages'
import { waitsForParcel } from './AfterSaleRecord'
import type { ExpressCompany } from './ExpressCompany'
import { fetchAfterSales, UNDER_WAY } from './fetchAfterSales'

const SHORTEST_NUMBER = 8

export class ReturnShipmentModel extends PageModel<{ id: number }, true> {
  readonly form = this.part(new Form({ company: unchecked, number: unchecked }))
  /** How long the number can be told, in words. */
  timeLeft = ''
  private company?: ExpressCompany

  private readonly sender = new SureSender<JsonObject>(async ({ sent }, next) => {
    // Whether a number can still be corrected is for the shop to say.
    if (JSON.stringify(sent) !== JSON.stringify(next)) return false
    const record = (await fetchAfterSales(UNDER_WAY, this.signal)).find(({ id }) => id === this.args.id)
    return record !== undefined && !waitsForParcel(record)
  })

  override start() {
    this.loadTimeLeft()
  }

  private async loadTimeLeft() {
    const query = { id: this.args.id }
    const reply = await apiGet('veridaza/tuihuan/getexpresstimeout', query, { signal: this.signal })
    if (reply.ok && typeof reply.data === 'string') this.timeLeft = reply.data
    this.notify()
  }

  copyAddress() {
    copyText(`${config.returnRecipient},${config.returnAddress}`)
  }

  chooseCompany() {
    return this.once(async () => {
      this.company = (await openPage(ExpressCompanyPickerPage)) ?? this.company
      this.form.set('company', this.company?.title ?? '')
    })
  }

  submit() {
    return this.once(async () => {
      const { number } = this.form.values
      if (!this.company) return showToast('选择快递公司')
      if (number.length < SHORTEST_NUMBER) return showToast('快递单号错误')
      const body = { id: this.args.id, company_id: this.company.id, exp_no: number }
      const reply = await this.sendOnce(
        body,
        (sent) => this.sender.send(sent, (next) => apiPost('veridaza/tuihuan/saveexpress', next)),
        uploading,
      )
      if (reply.ok) this.close(true)
      else showToast(reply.errorMsg || '出错了')
    })
  }
}
