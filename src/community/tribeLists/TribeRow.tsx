import { FileHeart, HeartPulse } from 'lucide-react'
import { type AdviserServiceKind, adviserServices, type TribeInfo } from '../../care'
import { Avatar } from '../../ui/controls/Avatar'
import { CountBadge } from '../../ui/controls/CountBadge'
import { DoctorBadge } from '../../ui/controls/DoctorBadge'
import { LabelChip } from '../../ui/controls/LabelChip'
import { phrases } from '../../ui/phrases'
import { decimalText } from '../../ui/texts/decimalText'
import { placeMark } from './placeMark'
import { billOf, serviceOrderState } from './serviceOrderState'
import type { TribeCategoryModel } from './TribeCategoryModel'
import styles from './TribeRow.module.css'

interface TribeRowProps {
  tribe: TribeInfo
  model: TribeCategoryModel
  /** Which one of the list it is, counted from 0. */
  place: number
}

/** A tribe with its two services, and how the user stands with them. */
export function TribeRow({ tribe, model, place }: TribeRowProps) {
  const { title = '', user, total_updated, content_count, member_count = 0, service_score } = tribe
  const { report = 0, health = 0 } = tribe.service ?? {}
  const mark = placeMark(place)
  return (
    <article className={styles.card}>
      <button type="button" className={styles.open} aria-label={title} onClick={() => model.open(tribe)} />
      <div className={styles.head}>
        <span className={styles.portrait}>
          <Avatar picture={user?.avatar} small size="1rem" />
          {user && <DoctorBadge user={user} doctor={user.doctor} />}
          <CountBadge count={total_updated} most={9} />
        </span>
        <div className={styles.texts}>
          <h3>
            {phrases(title)}
            {mark && <LabelChip title={mark} />}
          </h3>
          <p className={styles.figures}>
            <Figure label="内容">{content_count}篇</Figure>
            <Figure label="成员">{member_count}人</Figure>
            <Figure label="服务">{decimalText(service_score)}分</Figure>
          </p>
        </div>
      </div>
      <p className={styles.introduction}>部落介绍：{tribe.introduce || '暂无'}</p>
      {(report > 0 || health > 0) && (
        <div className={styles.services}>
          {report > 0 && <TribeServiceCard kind="reportReading" price={report} tribe={tribe} model={model} />}
          {health > 0 && <TribeServiceCard kind="healthAdvice" price={health} tribe={tribe} model={model} />}
        </div>
      )}
    </article>
  )
}

const Figure = ({ label, children }: { label: string; children: React.ReactNode }) => (
  <span>
    {label} <b>{children}</b>
  </span>
)

const looks = {
  reportReading: { icon: FileHeart, tone: 'orange' },
  healthAdvice: { icon: HeartPulse, tone: 'blue' },
}

interface TribeServiceCardProps extends Omit<TribeRowProps, 'place'> {
  kind: AdviserServiceKind
  price: number
}

/** What a service costs, or what the user has of it. */
function TribeServiceCard({ kind, price, tribe, model }: TribeServiceCardProps) {
  const { icon: Icon, tone } = looks[kind]
  const state = serviceOrderState(billOf(tribe, kind), kind)
  return (
    <button
      type="button"
      className={styles.service}
      data-tone={tone}
      data-bought={!!state}
      onClick={() => model.openService(kind, tribe, price)}
    >
      {state && <span className={styles.corner}>已购服务</span>}
      <Icon size={28} aria-hidden />
      <span className={styles.offer}>
        {adviserServices[kind].name}
        {state ? (
          <span className={styles.state} data-pill={state.pill}>
            {state.text}
          </span>
        ) : (
          <span className={styles.price}>
            <b>{decimalText(price)}</b>元起
          </span>
        )}
      </span>
    </button>
  )
}
