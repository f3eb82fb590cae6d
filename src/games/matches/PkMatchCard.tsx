import { LabelChip } from '../../ui/controls/LabelChip'
import { phrases } from '../../ui/phrases'
import { MatchEmblem } from './MatchEmblem'
import { isFull, isRunning, matchKind, type PkMatch } from './matchRecords'
import styles from './PkMatchCard.module.css'

interface PkMatchCardProps {
  match: PkMatch
  /** Among the user's own ones it's only to be looked at. */
  isOwn?: boolean
  onOpen: () => void
}

/** A match in a list. */
export function PkMatchCard({ match, isOwn, onOpen }: PkMatchCardProps) {
  const { type, count, max_players = 0, bet = 0, user, end_time } = match
  const { title } = matchKind(match)
  const isOpen = isRunning(match)
  return (
    <li className={styles.card} data-over={!isOpen}>
      {!isOpen && <button type="button" className={styles.open} aria-label={title} onClick={onOpen} />}
      <header>
        <h3>{title}</h3>
        {isOpen && isFull(match) && <LabelChip title="已满" />}
        {isOpen && (
          <span>
            参与人数：{count}/{max_players}
          </span>
        )}
      </header>
      <div className={styles.body}>
        <MatchEmblem type={type} isOver={!isOpen} size="1rem" />
        <div className={styles.facts}>
          <p className={styles.fee}>
            报名费: <b>{bet}</b> 呼吸豆
          </p>
          <p>发起人: {user?.nickname ?? '无名'}</p>
        </div>
        {isOpen ? (
          <button type="button" className={styles.join} onClick={onOpen}>
            {isOwn ? '查看比赛' : '去参加'}
          </button>
        ) : (
          <span className={styles.stamp}>已结束</span>
        )}
        <p className={styles.end}>挑战倒计时 {phrases(end_time ?? '未返回结束时间')}</p>
      </div>
    </li>
  )
}
