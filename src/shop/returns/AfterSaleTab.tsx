import { firstPicture } from '../../api/goodsPictures'
import cards from '../../ui/card.module.css'
import { PillTextButton } from '../../ui/controls/buttons'
import { GoodsRow } from '../../ui/controls/GoodsRow'
import { TabTitles } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import type { AfterSaleModel } from './AfterSaleModel'
import { type AfterSaleRecord, productOf, waitsForParcel } from './AfterSaleRecord'
import styles from './AfterSaleTab.module.css'
import { afterSaleStatus } from './afterSaleStatus'
import { HISTORY, POSSIBLE } from './fetchAfterSales'

/** Returns and exchanges, on tabs of their own. */
export function AfterSaleTab({ model }: { model: AfterSaleModel }) {
  const { titles, lists, tab } = useModel(model)
  const list = lists[tab]!
  return (
    <>
      <div className={styles.titles}>
        <TabTitles titles={titles} index={tab} onChange={(at) => model.show(at)} />
      </div>
      <PagedList key={tab} model={list} className={cards.cards} emptyText="暂无数据">
        {(record) => <AfterSaleItem key={record.id} model={model} record={record} status={list.status} />}
      </PagedList>
    </>
  )
}

interface AfterSaleItemProps {
  model: AfterSaleModel
  record: AfterSaleRecord
  /** Of those in this list, as `fetchAfterSales` knows it. */
  status: number
}

function AfterSaleItem({ model, record, status }: AfterSaleItemProps) {
  const { type, order_no, service_no, orederitem, count, price, kaipiao } = record
  const { title, images } = productOf(record) ?? {}
  const orderNo = order_no ?? orederitem?.order_no
  const isApplied = type !== undefined
  const isInvoiced = kaipiao === '已开票'
  return (
    <li className={styles.item}>
      <div className={styles.numbers}>
        {isApplied && <p>服务单号: {orederitem?.service_no ?? service_no}</p>}
        {orderNo && <p>订单号: {orderNo}</p>}
        {isInvoiced && <span className={styles.stamp}>已开票</span>}
      </div>
      <GoodsRow
        picture={firstPicture(images)}
        title={title}
        price={
          <>
            {afterSaleStatus(record, status)} {!isApplied && `价格: ￥${decimalText(price)}`}
          </>
        }
        count={count !== undefined && `数量: ${count}`}
      />
      <div className={styles.buttons}>
        {isApplied && waitsForParcel(record) && (
          <PillTextButton onClick={() => model.ship(record)}>填写快递单号</PillTextButton>
        )}
        {isApplied && (
          <PillTextButton onClick={() => model.openProgress(record)}>
            {status === HISTORY ? '查看' : '查看进度'}
          </PillTextButton>
        )}
        {status === POSSIBLE && (
          <>
            <PillTextButton onClick={() => model.apply(record, 1)}>退货</PillTextButton>
            <PillTextButton onClick={() => model.apply(record, 2)}>换货</PillTextButton>
            {!isInvoiced && (
              <PillTextButton onClick={() => model.requestInvoice(record)}>
                {kaipiao || '申请开票'}
              </PillTextButton>
            )}
          </>
        )}
      </div>
    </li>
  )
}
