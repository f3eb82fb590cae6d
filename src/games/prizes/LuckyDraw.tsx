import { Gift } from 'lucide-react'
import { type CSSProperties, memo } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { SmallSwitch } from '../../ui/controls/SmallSwitch'
import { Bean } from '../../ui/emblems/Bean'
import { Ticker } from '../../ui/images/Ticker'
import { useModel } from '../../ui/useModel'
import { MoreButton, Section } from '../shared/Section'
import styles from './LuckyDraw.module.css'
import type { LuckyDrawModel } from './LuckyDrawModel'
import type { LuckyDrawRecord, TitledImageItem } from './prizeRecords'

/** A machine with three reels that stop at what the user has won. */
export function LuckyDraw({ model, onMore }: { model: LuckyDrawModel; onMore: () => void }) {
  const { remindsUser, stage, pool, winners, won } = useModel(model)
  const isSpinning = stage === 'spinning'
  return (
    <Section
      title="天天抽好礼"
      aside={
        <div className={styles.reminder}>
          <span aria-hidden>开启抽奖提醒</span>
          <SmallSwitch
            label="开启抽奖提醒"
            value={remindsUser}
            activeColor="var(--error-red)"
            onChange={(on) => model.setReminder(on)}
          />
        </div>
      }
    >
      <div className={styles.panel}>
        <div className={styles.machine} data-spinning={isSpinning}>
          <div className={styles.reels}>
            {reels.map((reel, at) => (
              <Reel key={at} {...reel} at={at} pool={pool.record} won={won} isSpinning={isSpinning} />
            ))}
          </div>
        </div>
        <DrawButton model={model} />
        <div className={styles.winners}>
          <Ticker label="中奖名单" lines={winners.record?.map(winnerLine) ?? []} />
        </div>
        <MoreButton onClick={onMore}>查看奖池</MoreButton>
      </div>
    </Section>
  )
}

const winnerLine = ({ user: { nickname = '' }, reward: { title = '' } }: LuckyDrawRecord) =>
  `恭喜 ${nickname} 抽中${title}`

/** They start together and stop one after another, each after so many prizes. */
const reels = [
  { seconds: 1, passing: 10 },
  { seconds: 1.5, passing: 16 },
  { seconds: 2, passing: 22 },
]

interface ReelProps {
  pool?: readonly TitledImageItem[]
  won: LuckyDrawModel['won']
  isSpinning: boolean
  at: number
  seconds: number
  passing: number
}

/** Nothing else that the page draws may hold it up. */
const Reel = memo(({ pool = [], won, isSpinning, at, seconds, passing }: ReelProps) => {
  const next = (step: number) => pool[(at + step) % pool.length]
  const passed = Array.from({ length: pool.length && passing }, (_, step) => next(step + 1))
  const strip = won.length
    ? [won.at(-2) ?? next(0), ...passed, won.at(-1)]
    : [next(0), ...pool.slice(1).map((_, step) => next(step + 1))]
  return (
    <div className={styles.window}>
      <ul
        key={won.length}
        className={styles.strip}
        data-stopping={won.length > 0}
        data-spinning={isSpinning}
        style={{ '--time': `${seconds}s` } as CSSProperties}
      >
        {strip.map((prize, place) => (
          <Prize key={place} prize={prize} />
        ))}
      </ul>
    </div>
  )
})

const Prize = ({ prize: { title, image } = {} }: { prize?: TitledImageItem }) => (
  <li>
    {title && <span>{title}</span>}
    {title && image ? (
      <img src={fullImageUrl(image)} alt="" />
    ) : (
      <Gift size={40} strokeWidth={1} aria-hidden />
    )}
  </li>
)

function DrawButton({ model }: { model: LuckyDrawModel }) {
  const { freeDraws, price, stage } = model
  return (
    <button type="button" className={styles.draw} disabled={stage !== undefined} onClick={() => model.draw()}>
      {freeDraws > 0 ? (
        <>
          <b>免费抽</b> <small>还剩{freeDraws}次</small>
        </>
      ) : (
        <>
          <Bean size={24} />
          {price.record === undefined ? '抽奖' : `${price.record}呼吸豆`}
        </>
      )}
    </button>
  )
}
