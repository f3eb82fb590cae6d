import { ChevronRight, Play } from 'lucide-react'
import { fullImageUrl } from '../../api/imageUrl'
import { openPage } from '../../navigation/navigator'
import { localTime } from '../../platform/dates'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { phrases } from '../../ui/phrases'
import type { AsthmaDiaryModel } from './AsthmaDiaryModel'
import { DiaryCard } from './DiaryCard'
import styles from './InformationCards.module.css'
import { LoadState } from './LoadState'
import { EducationArticlePage } from './pages'

interface CardProps {
  model: AsthmaDiaryModel
}

export function DoctorCard({ model: { doctor, load } }: CardProps) {
  if (doctor.record === null) return null
  const { thumb, nickname, rank, hospital, department } = doctor.record ?? {}
  return (
    <DiaryCard title="您的管理医生">
      {doctor.record ? (
        <div className={styles.doctor}>
          <NetworkImageView src={thumb ?? fullImageUrl()} width="56px" height="56px" radius="50%" />
          <p>
            <strong>{nickname}</strong> <span>{rank}</span>
            <br />
            <span>{phrases(hospital)}</span> <span>{phrases(department)}</span>
          </p>
        </div>
      ) : (
        <LoadState parts={[doctor]} onRetry={load} />
      )}
    </DiaryCard>
  )
}

/** Which questionnaires wait, and since when. */
export function FollowUpCard({ model: { followUp, openScales, load } }: CardProps) {
  const beside = (
    <>
      {followUp.record && <strong className={styles.waiting}>有问卷需要完成</strong>}
      <button type="button" className={styles.more} onClick={openScales}>
        更多
        <ChevronRight size={18} aria-hidden />
      </button>
    </>
  )
  return (
    <DiaryCard title="随访计划" beside={beside}>
      {followUp.record && (
        <button type="button" className={styles.followUp} onClick={openScales}>
          <strong>有问卷需要完成</strong>
          {followUp.record.time > 0 && `随访时间 ${minuteText(followUp.record.time)}`}
        </button>
      )}
      {followUp.record === null && <p className={styles.nothing}>暂无新的随访</p>}
      <LoadState parts={[followUp]} onRetry={load} />
    </DiaryCard>
  )
}

/** Such as "2026年03月09日 08:05". */
function minuteText(unixSeconds: number): string {
  const [year, month, day, hour, minute] = localTime(new Date(unixSeconds * 1000)).split(/\D/)
  return `${year}年${month}月${day}日 ${hour}:${minute}`
}

export function LessonsCard({ model: { lessons, load } }: CardProps) {
  return (
    <DiaryCard title="健康宣教">
      {lessons.record?.map((item, at) => (
        <button
          key={at}
          type="button"
          className={styles.lesson}
          onClick={() => openPage(EducationArticlePage, { item })}
        >
          <span className={styles.cover}>
            <NetworkImageView
              src={fullImageUrl(item.cover_img, { small: true })}
              width="100%"
              height="100%"
              radius="12px"
            />
            <Play aria-hidden />
          </span>
          {phrases(item.title)}
        </button>
      ))}
      {!lessons.record && <LoadState parts={[lessons]} onRetry={load} />}
    </DiaryCard>
  )
}
