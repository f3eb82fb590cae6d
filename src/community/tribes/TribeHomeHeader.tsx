import { FileHeart, HeartPulse } from 'lucide-react'
import { adviserServices, type TribeInfo } from '../../care'
import { IconLabelTile } from '../../ui/controls/IconLabelTile'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { QuestionTiles } from './QuestionTiles'
import styles from './TribeHomeHeader.module.css'
import { TribeOwnerCard } from './TribeOwnerCard'
import type { TribePageModel } from './TribePageModel'
import tribeStyles from './tribe.module.css'

interface TribeHomeHeaderProps {
  model: TribePageModel
  tribe: TribeInfo
}

/** What a tribe's home begins with: its owner, figures, and ways to the owner's services. */
export function TribeHomeHeader({ model, tribe }: TribeHomeHeaderProps) {
  const { counts } = useModel(model.news)
  const { member_count = 0, service_times, service_score } = tribe
  return (
    <>
      <TribeOwnerCard tribe={tribe} />
      <div className={styles.header}>
        <div className={styles.figures}>
          <Figure label="成员人数">{member_count}</Figure>
          <Figure label="服务人次">{service_times}</Figure>
          <button type="button" onClick={() => model.openReviews()}>
            <Figure label="服务得分">{decimalText(service_score)}</Figure>
          </button>
        </div>
        <div className={tribeStyles.tiles}>
          <QuestionTiles
            hasNews={counts.questions !== 0}
            onOpen={() => model.openQuestions()}
            onAsk={() => model.ask()}
          />
          {model.isOpen && (
            <>
              <IconLabelTile
                icon={FileHeart}
                tone="violet"
                label={adviserServices.reportReading.name}
                hasNews={counts.reports !== 0}
                onClick={() => model.openService('reportReading')}
              />
              <IconLabelTile
                icon={HeartPulse}
                tone="blue"
                label={adviserServices.healthAdvice.name}
                hasNews={counts.health !== 0}
                onClick={() => model.openService('healthAdvice')}
              />
            </>
          )}
        </div>
        <Offers model={model} />
      </div>
    </>
  )
}

/** Keeps the place of the offers until they're known, or all below would move under the user's finger. */
const awaited = { reportReading: [{ price: 0 }], healthAdvice: [] }

/** The cheapest of either service. */
function Offers({ model }: Pick<TribeHomeHeaderProps, 'model'>) {
  const { services, isOpen } = useModel(model)
  if (!services && !isOpen) return null
  const { reportReading, healthAdvice } = services ?? awaited
  const offers = [
    { kind: 'reportReading', tone: 'orange', item: reportReading[0] },
    { kind: 'healthAdvice', tone: 'blue', item: healthAdvice[0] },
  ] as const
  if (!offers.some(({ item }) => item)) return null
  return (
    <div className={styles.offers} style={{ visibility: services ? undefined : 'hidden' }}>
      {offers.map(
        ({ kind, tone, item }) =>
          item && (
            <button
              key={kind}
              type="button"
              className={styles.offer}
              data-tone={tone}
              onClick={() => model.openOffer(kind, item.price)}
            >
              <span>
                <b>￥{decimalText(item.price)}</b>起
              </span>
              {adviserServices[kind].name}
            </button>
          ),
      )}
    </div>
  )
}

const Figure = ({ label, children }: { label: string; children: string | number }) => (
  <span className={styles.figure}>
    <b>{children}</b>
    {label}
  </span>
)
