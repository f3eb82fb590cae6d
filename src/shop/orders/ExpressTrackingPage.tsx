import { openPage } from '../../app/navigation/navigator'
import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { ServiceChatPage } from '../../care/pages'
import { copyText } from '../../ui/copyText'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import styles from './ExpressTrackingPage.module.css'
import { fetchShopOrder } from './fetchShopOrder'
import type { ShopOrder } from './ShopOrder'

class Parcel extends RecordViewModel<NonNullable<ShopOrder['express']>> {
  constructor(private readonly orderNo: string) {
    super()
  }

  protected async loadData() {
    return (await fetchShopOrder(this.orderNo, { signal: this.signal })).express
  }
}

class ExpressTrackingModel extends PageModel<{ orderNo: string }> {
  readonly parcel = this.part(new Parcel(this.args.orderNo))

  override start() {
    this.parcel.load()
  }
}

const ExpressTrackingPage = ({ model }: { model: ExpressTrackingModel }) => (
  <PageFrame title="物流查询" onBack={() => model.back()} background="#fff">
    <ViewStateBody model={model.parcel} onRetry={() => model.parcel.load()}>
      {() => <ParcelText parcel={model.parcel.record!} />}
    </ViewStateBody>
  </PageFrame>
)

function ParcelText({
  parcel: { company, kdbianma, exp_no = '' },
}: {
  parcel: NonNullable<ShopOrder['express']>
}) {
  return (
    <article className={styles.page}>
      <section className={styles.parcel}>
        <b>{kdbianma?.gongsi ?? company}</b>
        <p>
          <b>{exp_no}</b>
          {exp_no && (
            <button type="button" onClick={() => copyText(exp_no, '运单号已复制')}>
              复制运单号
            </button>
          )}
        </p>
      </section>
      <h2>如何查询物流进程？</h2>
      <p>
        点击<em> “复制运单号”</em>按钮
      </p>
      <p>可以在百度中输入“快递查询”输入运单号即可。</p>
      <h2>无法查询到物流怎么办？</h2>
      <p>
        如遇问题可通过{' '}
        <button type="button" onClick={() => openPage(ServiceChatPage, { kind: 'platform' })}>
          “OmbrixAPP-我的-平台客服 ”
        </button>{' '}
        进行联系沟通。
      </p>
    </article>
  )
}

export default pageModule(ExpressTrackingModel, ExpressTrackingPage)
