import { ChevronRight } from 'lucide-react'
import { Fragment, type ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { Avatar } from '../../ui/controls/Avatar'
import { AppButton, BorderedButton, CopyButton, PillTextButton } from '../../ui/controls/buttons'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { StarRating } from '../../ui/controls/StarRating'
import { copyText } from '../../ui/copyText'
import { phrases } from '../../ui/phrases'
import { LoadingView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { knownText } from '../../ui/texts/knownText'
import { useModel } from '../../ui/useModel'
import { commentLevelText } from '../doctors/DoctorComment'
import { ConsultationOrderDetailModel } from './ConsultationOrderDetailModel'
import styles from './ConsultationOrderDetailPage.module.css'
import { isPaid } from './consultationView'
import type { ServiceOrder } from './ServiceOrder'

function ConsultationOrderDetailPage({ model }: { model: ConsultationOrderDetailModel }) {
  const { isPassage, consultation } = useModel(model)
  return (
    <PageFrame title="订单详情" onBack={() => model.back()}>
      {isPassage ? (
        <LoadingView />
      ) : (
        <ViewStateBody model={consultation} onRetry={() => model.load()}>
          {() => <Order model={model} />}
        </ViewStateBody>
      )}
    </PageFrame>
  )
}

function Order({ model }: { model: ConsultationOrderDetailModel }) {
  const { service } = model.consultation.record!
  return (
    <div className={styles.page}>
      <StateCard model={model} service={service} />
      <section className={styles.card}>
        <h2>咨询内容</h2>
        <dl className={styles.facts}>
          {contentOf(service).map(([name, value]) => (
            <Fragment key={name}>
              <dt>{name}</dt>
              <dd>{value}</dd>
            </Fragment>
          ))}
        </dl>
      </section>
      <SettingsGroup>
        <SettingsRow
          title="检查照片"
          trailing={
            <>
              {model.pictures.length}张 <span className={styles.link}>查看</span>
            </>
          }
          onClick={() => model.showPictures()}
        />
      </SettingsGroup>
      <SettingsGroup>
        <SettingsRow
          divider
          title="订单号"
          trailing={
            <>
              {service.order_no}
              <CopyButton onClick={() => copyText(service.order_no ?? '', '复制成功')} />
            </>
          }
        />
        {paymentOf(service).map(([name, value]) => (
          <SettingsRow key={name} divider title={name} text={value} hideArrow />
        ))}
        {service.state === '4' && <InvoiceRow model={model} state={knownText(service.kaipiao)} />}
      </SettingsGroup>
      {model.view.mayCancel && (
        <div className={styles.foot}>
          <BorderedButton onClick={() => model.cancel()}>取消订单</BorderedButton>
        </div>
      )}
    </div>
  )
}

function StateCard({ model, service }: { model: ConsultationOrderDetailModel; service: ServiceOrder }) {
  const { title, hint, button, mayRate } = model.view
  const { step } = button ?? {}
  const level = service.state === '4' && service.comment === '1' ? knownText(service.level_wz) : undefined
  return (
    <section className={styles.card} data-state={service.state}>
      <h2 className={styles.title}>{title}</h2>
      {hint && <p className={styles.hint}>{phrases(hint)}</p>}
      {button && (
        <div className={styles.buttons}>
          {step ? <AppButton onClick={() => model.go(step)}>{button.text}</AppButton> : <p>{button.text}</p>}
          {mayRate && <AppButton onClick={() => model.rate()}>评价</AppButton>}
        </div>
      )}
      <p className={styles.type}>
        订单类型<b>{`${service.type === '1' ? '图文' : '电话'}（${knownText(service.price) ?? 0}元）`}</b>
      </p>
      {knownText(service.doctorname) && (
        <button type="button" className={styles.doctor} onClick={() => model.go('doctor')}>
          <Avatar picture={service.avatar} size="48px" />
          <span className={styles.who}>
            <strong>{service.doctorname}</strong> <span>{knownText(service.position)}</span>
            <span className={styles.place}>
              <span>{knownText(service.hospital)}</span> <span>{knownText(service.department)}</span>
            </span>
          </span>
          <ChevronRight size={18} aria-hidden />
        </button>
      )}
      {level && (
        <p className={styles.stars}>
          {commentLevelText(level)} <StarRating value={Number(level)} label="评价" />
        </p>
      )}
    </section>
  )
}

function InvoiceRow({ model, state }: { model: ConsultationOrderDetailModel; state?: string }) {
  if (state !== '未开票') return <SettingsRow title="开票信息" text={state} hideArrow />
  const apply = <PillTextButton onClick={() => model.requestInvoice()}>申请开票</PillTextButton>
  return (
    <SettingsRow
      title="开票信息"
      trailing={
        <>
          {state} {apply}
        </>
      }
    />
  )
}

type Fact = readonly [name: string, value: ReactNode]

function contentOf({ recordname, age, sex, sfjz, jbmc, content }: ServiceOrder): Fact[] {
  const patient = [
    knownText(recordname),
    knownText(age) && `${age}岁`,
    knownText(sex) && (sex === '1' ? '男' : '女'),
  ]
  return [
    ['联系人信息', patient.filter(Boolean).join('，')],
    ['就诊情况', sfjz === '1' ? '去过医院' : '未去过医院'],
    ['确诊疾病', knownText(jbmc)],
    ['病情描述', knownText(content)],
  ]
}

const yuan = (amount?: string) => knownText(amount) && `${amount}元`

function paymentOf(service: ServiceOrder): Fact[] {
  const { post_date, price, final, pay_date, pay_type } = service
  const ordered: Fact[] = [
    ['下单时间', knownText(post_date)],
    ['应付金额', yuan(price)],
  ]
  const paid: Fact[] = [
    ['实际支付', yuan(final)],
    ['支付时间', knownText(pay_date)],
    ['支付方式', knownText(pay_type)],
  ]
  return isPaid(service) ? [...ordered, ...paid] : ordered
}

export default pageModule(ConsultationOrderDetailModel, ConsultationOrderDetailPage)
