import { Gift } from 'lucide-react'
import type { CSSProperties } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { SmallSwitch } from '../../ui/controls/SmallSwitch'
import { Bean } from '../../ui/emblems/Bean'
import { Ticker } from '../../ui/images/Ticker'
import { useModel } from '../../ui/useModel'
import styles from './LuckyDraw.module.css'
import type { LuckyDrawModel } from './LuckyDrawModel'
import type { LuckyDrawRecord, TitledImageItem } from './pointsRecords'
import { MoreButton, Section } from './Section'

/** A machine with three reels that stop at what the user has won. */
export function LuckyDraw({ model, onMore }: { model: LuckyDrawModel; onMore: () => void }) {
  const { remindsUser, stage, winners } = useModel(model)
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
        <div className={styles.machine} data-spinning={stage === 'spinning'}>
          <div className={styles.reels}>
            {reels.map((reel, at) => (
              <Reel key={at} {...reel} at={at} model={model} />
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

const winnerLine = ({ user, reward }: LuckyDrawRecord) => `恭喜 ${user.nickname} 抽中${reward.title}`

/** They start together and stop one after another, each after so many prizes. */
const reels = [
  { seconds: 1, passing: 10 },
  { seconds: 1.5, passing: 16 },
  { seconds: 2, passing: 22 },
]

interface ReelProps {
  model: LuckyDrawModel
  at: number
  seconds: number
  passing: number
}

function Reel({ model, at, seconds, passing }: ReelProps) {
  const { won, stage, pool } = model
  const prizes = pool.record ?? []
  const next = (step: number) => prizes[(at + step) % prizes.length]
  const passed = Array.from({ length: prizes.length && passing }, (_, step) => next(step + 1))
  const strip = won.length
    ? [won.at(-2) ?? next(0), ...passed, won.at(-1)]
    : prizes.map((_, step) => next(step))
  return (
    <div className={styles.window}>
      <ul
        key={won.length}
        className={styles.strip}
        data-stage={won.length ? (stage ?? 'stopped') : undefined}
        style={{ '--time': `${seconds}s` } as CSSProperties}
      >
        {strip.map((prize, place) => (
          <Prize key={place} prize={prize} />
        ))}
      </ul>
    </div>
  )
}

const Prize = ({ prize }: { prize?: TitledImageItem }) => (
  <li>
    {prize?.title ? (
      <>
        <span>{prize.title}</span>
        <img src={fullImageUrl(prize.image)} alt="" />
      </>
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
