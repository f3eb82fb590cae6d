import { firstPicture } from '../../api/goodsPictures'
import { openPage } from '../../navigation/navigator'
import { PointsGoodsDetailPage } from '../pages'
import { GoodsTile } from '../products/GoodsTile'
import type { PointsGoods } from './PointsGoods'
import { pointsPrice } from './pointsPrice'

/** Something that can be had for beans. */
export function PointsGoodsCard({ goods }: { goods: PointsGoods }) {
  const { id, images, title, sales = '0' } = goods
  const { price, regularPrice } = pointsPrice(goods, 0)
  return (
    <GoodsTile
      picture={firstPicture(images)}
      title={title}
      badge={regularPrice && '秒杀'}
      onClick={() => openPage(PointsGoodsDetailPage, { id: String(id) })}
    >
      {regularPrice && <s>{regularPrice}呼吸豆</s>}
      <span>
        <b>{price}</b> 呼吸豆
      </span>
      <span>{sales}人兑换</span>
    </GoodsTile>
  )
}
