import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { FormField } from '../../ui/forms/FormField'
import { useModel } from '../../ui/useModel'
import { AccountForm } from '../form/AccountForm'
import formStyles from '../form/form.module.css'
import { AccountCancelModel } from './AccountCancelModel'
import styles from './cancel.module.css'

const conditions = [
  '1.财产已结清没有资产、欠款、未结清的资金和虚拟权益，注销将无法恢复本帐号及通过本帐号接入的第三方中没有未完成或存在争议的服务',
  '2.账户没有待完成任务、没有已预约未发起的PK比赛、部落活动、问答等任务，注销将无法恢复',
  '3.账号处于安全状态帐号处于正常使用状态，无被盗风险帐号无任何纠纷，包括投诉举报',
  '4.帐号权限解除帐号注销将解除关联的绑定关系与其它产品的授权登陆',
]

function AccountCancelPage({ model }: { model: AccountCancelModel }) {
  const { account, agreed, form, viewState } = useModel(model)
  return (
    <PageFrame title="账号注销" background="#fff" onBack={() => model.back()}>
      <div className={styles.page}>
        <p className={styles.strong}>
          您当前要注销的账号为：<span className={styles.account}>{account}</span>
        </p>
        <p className={styles.strong}>为保证您的帐号安全，在您提交的注销申请生效前，需同时满足以下条件：</p>
        {conditions.map((condition) => (
          <p key={condition}>{condition}</p>
        ))}
        <p className={styles.strong}>请留下您的手机号，注销后会通知您</p>
        <AccountForm button="确认注销当前账号" busy={viewState === 'busy'} onSubmit={() => model.confirm()}>
          <FormField
            form={form}
            name="contact"
            hint="请输入联系方式"
            type="tel"
            inputMode="numeric"
            autoComplete="tel"
          />
          <div className={styles.notice}>
            <ImageCheckBox checked={agreed} onChange={(value) => model.setAgreed(value)}>
              {lookupText('tongyixieyi')}
            </ImageCheckBox>
            <button type="button" className={formStyles.link} onClick={() => model.openNotice()}>
              《Ombrix注销须知》
            </button>
          </div>
        </AccountForm>
      </div>
    </PageFrame>
  )
}

export default pageModule(AccountCancelModel, AccountCancelPage)
