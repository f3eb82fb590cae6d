import { PageModel, pageModule } from '../../navigation/Page'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import { Form, unchecked } from '../../ui/forms/Form'
import { TextRow } from '../../ui/forms/FormCard'
import { showToast } from '../../ui/overlays/toast'
import { decimalText } from '../../ui/texts/decimalText'
import { InvoiceFrame } from './InvoiceFrame'
import { emailPattern, requestInvoice } from './requestInvoice'

class ShopOrderInvoiceModel extends PageModel<{ id: number; amount?: number }, true> {
  readonly form = this.part(new Form({ title: unchecked, mail: unchecked }))

  submit() {
    return this.once(async () => {
      const { title, mail } = this.form.values
      if (!title || !mail) return showToast('请输入正确的名称和邮箱')
      if (!emailPattern.test(mail)) return showToast('邮箱格式不正确')
      const reply = await this.sendOnce({ id: this.args.id, title, mail }, requestInvoice)
      showToast(reply.ok ? '成功,请注意查收' : reply.refusal)
      if (reply.ok) this.close(true)
    })
  }
}

const ShopOrderInvoicePage = ({ model }: { model: ShopOrderInvoiceModel }) => (
  <InvoiceFrame
    onBack={() => model.back()}
    onSubmit={() => model.submit()}
    form={model.form}
    recipient={<TextRow form={model.form} name="title" label="发票抬头" placeholder="请输入发票抬头" />}
    amount={<SettingsRow title="发票金额" text={decimalText(model.args.amount)} hideArrow />}
  />
)

export default pageModule(ShopOrderInvoiceModel, ShopOrderInvoicePage)
