import { CircleUserRound, Smartphone } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import { PhoneField, SmsCodeField } from '../form/fields'
import styles from '../form/form.module.css'
import { WeChatBindModel } from './WeChatBindModel'

function WeChatBindPage({ model }: { model: WeChatBindModel }) {
  const { boundViewShown } = useModel(model)
  return (
    <PageFrame title="" background="#fff" onBack={() => model.back()}>
      <div className={styles.page}>
        {boundViewShown ? <Bound model={model} /> : <Binding model={model} />}
      </div>
    </PageFrame>
  )
}

function Binding({ model }: { model: WeChatBindModel }) {
  return (
    <>
      <h2 className={styles.heading}>绑定手机号</h2>
      <p className={styles.note}>为了您的账户安全，请绑定手机号，</p>
      <AccountForm button="绑 定" busy={model.viewState === 'busy'} onSubmit={() => model.bind()}>
        <PhoneField form={model.form} name="phone" icon={<Smartphone size={18} aria-hidden />} />
        <SmsCodeField form={model.form} name="code" flow={model.sms} />
      </AccountForm>
    </>
  )
}

function Bound({ model }: { model: WeChatBindModel }) {
  return (
    <div className={styles.bound}>
      <CircleUserRound size={80} strokeWidth={1} color="var(--title-blue)" aria-hidden />
      <h2 className={styles.heading}>{phrases('您已绑定Ombrix账号')}</h2>
      <p className={styles.note}>绑定后，您还可以使用Ombrix账号登录</p>
      <p>Ombrix账号：{model.form.values.phone}</p>
      <AppButton shadow onClick={() => model.enter()}>
        绑定并登录
      </AppButton>
    </div>
  )
}

export default pageModule(WeChatBindModel, WeChatBindPage)
