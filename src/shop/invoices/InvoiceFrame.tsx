import type { ReactNode } from 'react'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import type { Form } from '../../ui/forms/Form'
import { FormCard, TextRow } from '../../ui/forms/FormCard'

interface InvoiceFrameProps<Name extends string> {
  onBack: () => void
  onSubmit: () => void
  form: Form<Name | 'mail'>
  /** The row that says whose name the invoice gets. */
  recipient: ReactNode
  /** The row that says how much was paid. */
  amount: ReactNode
}

/** A page that asks for an invoice by mail. */
export const InvoiceFrame = <Name extends string>({
  onBack,
  onSubmit,
  form,
  recipient,
  amount,
}: InvoiceFrameProps<Name>) => (
  <PageFrame title="申请开票" onBack={onBack} footer={<AppButton onClick={onSubmit}>提交开票</AppButton>}>
    <FormCard onSubmit={onSubmit} atEnd>
      <SettingsRow title="发票类型" text="电子普通发票" hideArrow />
      <SettingsRow title="抬头类型" text="个人" hideArrow />
      {recipient}
      <SettingsRow title="发票内容" text="明细" hideArrow />
      {amount}
      <TextRow form={form} name="mail" label="接收邮箱" placeholder="请输入邮箱" inputMode="email" />
    </FormCard>
  </PageFrame>
)
