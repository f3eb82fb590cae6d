import { PageModel, pageModule } from '../../navigation/Page'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import { Form, unchecked } from '../../ui/forms/Form'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import type { ServiceOrderInvoiceArgs } from '../pages'
import { InvoiceFrame } from './InvoiceFrame'
import { emailPattern, requestInvoice } from './requestInvoice'

class ServiceOrderInvoiceModel extends PageModel<ServiceOrderInvoiceArgs, true> {
  readonly form = this.part(new Form({ mail: unchecked }))

  submit() {
    return this.once(async () => {
      if (!(await askUser({ message: '是否提交开票', confirmText: '确定' }))) return
      const { mail } = this.form.values
      if (!emailPattern.test(mail)) return showToast('请输入正确邮箱')
      const { orderItemId: id, recipient: title } = this.args
      const reply = await this.sendOnce({ id, title, mail }, requestInvoice)
      if (reply.ok) this.close(true)
      else showToast(reply.refusal)
    })
  }
}

const ServiceOrderInvoicePage = ({ model }: { model: ServiceOrderInvoiceModel }) => (
  <InvoiceFrame
    onBack={() => model.back()}
    onSubmit={() => model.submit()}
    form={model.form}
    recipient={<SettingsRow title="发票抬头" text={model.args.recipient} hideArrow />}
    amount={<SettingsRow title="发票金额（元）" text={model.args.amount} hideArrow />}
  />
)

export default pageModule(ServiceOrderInvoiceModel, ServiceOrderInvoicePage)
