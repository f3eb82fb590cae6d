import { Search } from 'lucide-react'
import { ServiceChatPage } from '../../care/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { OrderRecord } from '../../payment'
import { copyText } from '../../ui/copyText'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import styles from './ExpressTrackingPage.module.css'
import { fetchShopOrder } from './fetchShopOrder'
import type { ShopOrder } from './ShopOrder'

class ExpressTrackingModel extends PageModel<{ orderNo: string }> {
  readonly order = this.part(new OrderRecord((options) => fetchShopOrder(this.args.orderNo, options)))

  override start() {
    this.order.load()
  }
}

const ExpressTrackingPage = ({ model }: { model: ExpressTrackingModel }) => (
  <PageFrame title="物流查询" onBack={() => model.back()} background="#fff">
    <ViewStateBody model={model.order} onRetry={() => model.order.load()}>
      {() => (
        <article className={styles.page}>
          <Parcel parcel={model.order.record!.express} />
          <Help />
        </article>
      )}
    </ViewStateBody>
  </PageFrame>
)

function Parcel({ parcel }: { parcel: ShopOrder['express'] }) {
  const { company, kdbianma, exp_no } = parcel ?? {}
  return (
    <section className={styles.parcel}>
      <b>{kdbianma?.gongsi ?? company ?? '暂无物流信息'}</b>
      {exp_no && (
        <p>
          <b>{exp_no}</b>
          <button type="button" onClick={() => copyText(exp_no, '运单号已复制')}>
            复制运单号
          </button>
        </p>
      )}
    </section>
  )
}

const Help = () => (
  <>
    <h2>如何查询物流进程？</h2>
    <p>
      点击<em> “复制运单号”</em>按钮
    </p>
    <p>可以在百度中输入“快递查询”输入运单号即可。</p>
    <div className={styles.picture} aria-hidden>
      <span>
        快递查询
        <Search size={20} />
      </span>
    </div>
    <h2>无法查询到物流怎么办？</h2>
    <p>
      如遇问题可通过{' '}
      <button type="button" onClick={() => openPage(ServiceChatPage, { kind: 'platform' })}>
        “OmbrixAPP-我的-平台客服 ”
      </button>{' '}
      进行联系沟通。
    </p>
  </>
)

export default pageModule(ExpressTrackingModel, ExpressTrackingPage)
