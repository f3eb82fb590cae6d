import type { Fields } from '../fields'

/** Something for money. */
export interface Product {
  id: number
  title: string
  price: number
  stock: number
  sales: number
  alias?: string
  /** Who recommends it earns so many beans. */
  beans?: number
  film?: string
}

const named: [title: string, price: number, more?: Partial<Product>][] = [
  ['智能呼吸训练器 家用肺功能锻炼仪', 1299, { beans: 260, film: '/oss/films/breathing.mp4' }],
  ['指夹血氧仪 家用血氧饱和度监测', 199.9, { sales: 2381 }],
  ['Ombrix会员服务包 一年', 365, { alias: 'service-pack', stock: 99_999 }],
  ['峰流速仪 家用款', 128, { beans: 25 }],
  ['训练器吹嘴 一次性 50只装', 39.9],
  ['雾化面罩 成人儿童通用', 25.5, { stock: 2 }],
  ['上臂式电子血压计', 268],
  ['储雾罐 带面罩', 89],
  ['加湿器 静音大容量', 199],
  ['除螨吸尘器 手持式', 459],
]
const cares = ['鼻腔护理喷雾', '医用外科口罩', '空气净化滤芯', '便携雾化器', '呼吸训练手册']
const sizes = ['经典装', '家庭装', '旅行装', '升级款']

/** More than three pages of them. */
export const products: readonly Product[] = [
  ...named,
  ...sizes.flatMap((size, row) =>
    cares.map((care, at): (typeof named)[number] => [`${care} ${size}`, 19.9 + 30 * at + 10 * row]),
  ),
].map(([title, price, more], at) => ({
  id: 501 + at,
  title,
  price: Math.round(price * 100) / 100,
  stock: 50,
  sales: 17 * at + 8,
  ...more,
}))

export const productBy = (id: unknown) => products.find((product) => product.id === Number(id))

const picturesOf = (title: string, count: number) => {
  const [name = ''] = title.split(' ')
  const paths = Array.from({ length: count }, (_, at) => `images/goods/${at || ''}${name}.png`)
  return Object.fromEntries(paths.map((image, at) => [`images${at}`, { image }]))
}

/** As the shop itself sends it. Orders have another record. */
export function productRecord(product: Product, more: Fields = {}): Fields {
  const { id, title, alias = '', price, stock, sales, beans = 0, film } = product
  return {
    id,
    title,
    alias,
    price,
    stock: String(stock),
    state: '1',
    number: '',
    images: JSON.stringify(picturesOf(title, 3)),
    sales: String(sales),
    sale_count: sales,
    fencheng: beans ? 1 : 0,
    jifen: beans,
    introduce_video: film ?? null,
    ...more,
  }
}

export const orderedProductRecord = ({ id, title, alias = '', price, stock }: Product): Fields => ({
  id,
  title,
  alias,
  price,
  stock,
  state: 1,
  images: JSON.stringify(picturesOf(title, 3)),
})

export const descriptionOf = ({ title }: Product) => `<h3>产品特点</h3>
<p>${title}，适合在家每天使用。操作简单，读数清楚，老人也能一看就会。</p>
<p><img src="images/goods/细节.png" alt="细节"></p>
<h3>使用方法</h3>
<figure class="media"><oembed url="/oss/films/breathing.mp4"></oembed></figure>
<ol><li>坐直，放松肩膀。</li><li>按照屏幕提示操作。</li><li>用后擦干，放在通风处。</li></ol>
<h3>售后说明</h3>
<p>签收后7天内可申请退换货，质量问题由商家承担运费。</p>`

/** Something for beans: 1 is shipped, 2 is a coupon, 3 a card with its code. */
export interface PointsItem {
  id: number
  type: 1 | 2 | 3
  title: string
  beans: number
  /** For a short time. */
  sale?: number
  sales: number
}

const pointsNamed: [title: string, type: PointsItem['type'], beans: number, sale?: number][] = [
  ['呼吸训练打卡本', 1, 50],
  ['商城满减券 满100减10', 2, 80],
  ['视频会员月卡', 3, 100, 60],
  ['保温杯 316不锈钢', 1, 1200, 999.5],
  ['指夹血氧仪 纪念款', 1, 6000],
  ['话费充值卡 30元', 3, 3000],
  ['智能呼吸训练器 旗舰款', 1, 12_000],
  ['晴雨两用伞', 1, 800],
  ['运动毛巾', 1, 260],
  ['商城现金券 20元', 2, 1800],
  ['帆布袋 海豚图案', 1, 360],
  ['电影票兑换券', 3, 2400],
]

export const pointsItems: readonly PointsItem[] = pointsNamed.map(([title, type, beans, sale], at) => ({
  id: 17 + at,
  type,
  title,
  beans,
  sale,
  sales: 9 * at + 3,
}))

/** What an item costs now. */
export const beansFor = ({ beans, sale }: PointsItem) => Math.round(sale ?? beans)

export const pointsItemBy = (id: unknown) => pointsItems.find((item) => item.id === Number(id))

export const pointsRecord = ({ id, type, title, beans, sale, sales }: PointsItem): Fields => ({
  id,
  type,
  title,
  description: `<p>${title}，用您锻炼呼吸赚来的呼吸豆兑换。</p>`,
  integral: String(beans),
  original_price: String(sale ?? 0),
  stock: 100,
  state: 1,
  images: JSON.stringify(picturesOf(title, 2)),
  sales: String(sales),
})
