import { changeBeans } from '../beans'
import { memberBy, memberRecord } from '../community/members'
import type { Fields } from '../fields'
import { type PointsItem, pointsItemBy } from '../shop/catalogue'
import type { State, User } from '../state'

/** What a draw costs whoever has no free one left. */
export const DRAW_COST = 10

interface Prize {
  id: number
  title: string
  content: string
  /** What is shipped to the winner. Beans are paid at once instead. */
  item?: PointsItem
  beans?: number
}

const goods: [itemId: number, content: string][] = [
  [20, '316不锈钢内胆，热水随身带'],
  [25, '吸水快干，训练后擦擦汗'],
  [17, '每天一格，记录呼吸的进步'],
  [24, '晴天遮阳，雨天挡雨'],
  [27, '帆布材质，印有海豚图案'],
  [21, '随时了解血氧饱和度'],
  [23, '在家锻炼呼吸肌，数据传到手机'],
]

/** Won in this order, again and again. */
const pool: readonly Prize[] = [
  ...goods.map(([id, content]) => {
    const item = pointsItemBy(id)!
    const [title = ''] = item.title.split(' ')
    // Who has won it pays nothing.
    return { id, title, content, item: { ...item, beans: 0, sale: undefined } }
  }),
  { id: 1, title: '20呼吸豆', content: '直接存入您的余额', beans: 20 },
]

interface Win {
  id: number
  userId: number
  prize: Prize
  isClaimed: boolean
}

const kept = new WeakMap<State, Win[]>()

/** The newest first. Others have won before. */
export function winsOf(state: State): Win[] {
  const others = [703, 701, 705, 702, 706, 704]
  const wins =
    kept.get(state) ??
    others.map((userId, at) => ({
      id: at + 1,
      userId,
      prize: pool[(at * 3) % pool.length]!,
      isClaimed: true,
    }))
  kept.set(state, wins)
  return wins
}

export const winBy = (state: State, user: User, id: unknown) =>
  winsOf(state).find((win) => win.userId === user.id && win.id === Number(id))

/** A free draw, as long as there are any. Answers nothing where the user hasn't enough beans for another one. */
export function draw(state: State, user: User): Prize | undefined {
  const free = Number(user.profile.luck_draw_remaining_times ?? 0)
  if (free > 0) user.profile.luck_draw_remaining_times = free - 1
  else if (!changeBeans(user, -DRAW_COST, '抽奖')) return undefined
  return winNext(state, user)
}

export function winNext(state: State, user: User): Prize {
  const won = winsOf(state).filter(({ userId }) => userId === user.id).length
  const prize = pool[won % pool.length]!
  const { title, beans } = prize
  if (beans) changeBeans(user, beans, `抽中${title}`)
  winsOf(state).unshift({ id: state.nextId(), userId: user.id, prize, isClaimed: beans !== undefined })
  countWaiting(state, user)
  return prize
}

/** What was won is on its way to the winner. */
export function claim(state: State, user: User, won: Win) {
  won.isClaimed = true
  countWaiting(state, user)
}

function countWaiting(state: State, user: User) {
  const waiting = winsOf(state).filter(({ userId, isClaimed }) => userId === user.id && !isClaimed)
  user.profile.lucky_not_receive = waiting.length
}

export const prizeRecord = ({ id, title, content }: Prize): Fields => ({
  id,
  title,
  content,
  image: `images/goods/${title}.png`,
})

export const poolRecords = () => pool.map((prize, at) => ({ id: at + 1, reward: prizeRecord(prize) }))

export const winRecord = (state: State, { id, userId, prize, isClaimed }: Win): Fields => ({
  id,
  status: isClaimed ? 2 : 1,
  reward: prizeRecord(prize),
  user: memberRecord(memberBy(state, userId)!, false),
  task_complete_times: 0,
})
