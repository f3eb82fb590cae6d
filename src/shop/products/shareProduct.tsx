import { apiPost } from '../../api'
import { readUserId } from '../../api/identity'
import { config } from '../../platform/config'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { chooseFromSheet } from '../../ui/pickers/chooseFromSheet'
import { shareLink } from '../../ui/share'
import { QrCode } from './QrCode'
import type { ShopProduct } from './ShopProduct'
import styles from './shareProduct.module.css'

const WHEN = '商品确认收货后，预计20天内可获得呼吸豆'

/** Leads to the product, and tells who has recommended it. */
function productShareLink(id = 0): string {
  const query = new URLSearchParams({
    page: 'productdetail',
    app_user_id: String(readUserId()),
    product_id: String(id),
  })
  return new URL(`${config.webHost}miniprogram/?${query}`, location.href).href
}

/** Hands the product on. The back end hears of it if that worked. */
export async function shareProduct({ id, title = '' }: ShopProduct) {
  const userId = readUserId()
  if ((await shareLink(title, productShareLink(id))) && userId)
    apiPost('user/integral/share', { user_id: userId, type: '商品分享' })
}

/** Tells what a recommendation earns, before it's made. */
export function showShareOffer(product: ShopProduct) {
  showAppDialog({
    title: '分享赚呼吸豆',
    content: (
      <div className={styles.earnings}>
        <p>朋友购买后将获得{product.jifen}呼吸豆</p>
        <small>{WHEN}</small>
      </div>
    ),
    buttonMode: 1,
    confirmText: '分享',
    closeBeforeConfirm: true,
    onConfirm: () => showPoster(product),
  })
}

/** The same with the ways to make it. */
export async function inviteToBuy(product: ShopProduct) {
  const note = (
    <div className={styles.earnings}>
      <p>好友通过您分享的链接购买</p>
      <p>
        您最高可获得<b>{product.jifen}</b>呼吸豆
      </p>
      <small>{WHEN}</small>
    </div>
  )
  const way = await chooseFromSheet(['微信', '生成二维码'], '邀请好友 赚奖励金', note)
  if (way === '微信') await shareProduct(product)
  else if (way) showPoster(product)
}

function showPoster(product: ShopProduct) {
  showAppDialog({
    title: '扫码直接购买',
    showClose: true,
    content: (
      <div className={styles.poster}>
        <p>支持微信扫一扫或Ombrix扫码</p>
        <QrCode text={productShareLink(product.id)} />
      </div>
    ),
    buttonMode: 1,
    confirmText: '分享给好友',
    closeBeforeConfirm: true,
    onConfirm: () => shareProduct(product),
  })
}
