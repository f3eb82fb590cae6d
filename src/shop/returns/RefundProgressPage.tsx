import { Check } from 'lucide-react'
import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton, BorderedButton } from '../../ui/controls/buttons'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { decimalText } from '../../ui/texts/decimalText'
import { goodsRowOf } from '../orders/goodsRowOf'
import type { Progress } from './Progress'
import { RefundProgressModel } from './RefundProgressModel'
import styles from './RefundProgressPage.module.css'

const MOST_STEPS = 5
const PAID_BACK = '3'

const RefundProgressPage = ({ model }: { model: RefundProgressModel }) => (
  <PageFrame
    title="进度信息"
    onBack={() => model.back()}
    footer={model.mayTakeBack && <AppButton onClick={() => model.takeBack()}>放弃取消订单</AppButton>}
  >
    <ViewStateBody model={model.progress} onRetry={() => model.progress.load()}>
      {() => <Cancellation model={model} progress={model.progress.record!} />}
    </ViewStateBody>
  </PageFrame>
)

function Cancellation({ model, progress }: { model: RefundProgressModel; progress: Progress }) {
  const { list, other } = progress
  const [first, , third] = list
  const { order } = model.args
  const facts = [
    ['服务单号', other?.service_no],
    ['申请时间', first?.jd_time ?? first?.create_time],
    ['服务类型', ''],
    ['申请原因', first?.reason],
    ['申请人', other?.contacts],
    ['联系电话', other?.tel],
  ]
  return (
    <>
      <Steps titles={list.map(({ title }) => title)}>
        {other && <BorderedButton onClick={() => model.openTimeline()}>查看</BorderedButton>}
      </Steps>
      {third?.tkjd === PAID_BACK && (
        <SettingsGroup>
          <SettingsRow title="退款总额" text={`${third.money}元`} hideArrow />
        </SettingsGroup>
      )}
      <section className={styles.goods}>
        <h2>商品信息</h2>
        {order.orederitems.map((item, at) => (
          <button key={at} type="button" onClick={() => model.openProduct(item)}>
            <GoodsRow
              {...goodsRowOf(order, item)}
              price={`价格: ¥${decimalText(item.price)}元`}
              count={`申请数量: ${item.count}`}
            />
          </button>
        ))}
      </section>
      <SettingsGroup>
        {facts.map(([name, value]) => (
          <SettingsRow key={name} divider title={name} text={value} hideArrow />
        ))}
      </SettingsGroup>
    </>
  )
}

/** How far it has got. The second step is always to come. */
function Steps({ titles, children }: { titles: readonly string[]; children: ReactNode }) {
  const shown = titles.length > 1 ? titles.slice(0, MOST_STEPS) : [...titles, '等待审核']
  return (
    <div className={styles.steps}>
      <ol>
        {shown.map((title, at) => (
          <li key={at} data-reached={at < titles.length}>
            <span>{at < titles.length && <Check size={14} strokeWidth={3} aria-hidden />}</span>
            {title}
          </li>
        ))}
      </ol>
      {children}
    </div>
  )
}

export default pageModule(RefundProgressModel, RefundProgressPage)
