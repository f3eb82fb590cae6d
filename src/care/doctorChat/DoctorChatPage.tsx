import { BadgeCheck } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { Avatar } from '../../ui/controls/Avatar'
import { knownText } from '../../ui/texts/knownText'
import { useModel } from '../../ui/useModel'
import { ChatView } from '../chat'
import { DoctorChatModel } from './DoctorChatModel'
import styles from './DoctorChatPage.module.css'
import { FurtherConsultations } from './FurtherConsultations'

function DoctorChatPage({ model }: { model: DoctorChatModel }) {
  const { args, doctor, showsDoctor, isOver } = useModel(model)
  const title = (
    <button
      type="button"
      className={styles.title}
      aria-expanded={Boolean(doctor && showsDoctor)}
      onClick={() => model.switchDoctor()}
    >
      <span>{knownText(args.service.doctorname)}医生</span>
      <BadgeCheck size={20} fill="var(--app-blue)" color="#fff" aria-hidden />
    </button>
  )
  return (
    <ChatView
      model={model}
      title={title}
      above={doctor && showsDoctor && <Introduction doctor={doctor} />}
      empty={model.isAnswered ? '您的病情描述已发送给医生，请等待回复' : '本次问诊没有消息'}
      renderCard={({ content, isOwn }) =>
        content.kind === 'report' && (
          <button
            type="button"
            className={styles.report}
            data-own={isOwn}
            onClick={() => model.openReport(content)}
          >
            肺功能报告
          </button>
        )
      }
      ending={
        isOver && doctor ? (
          <FurtherConsultations doctor={doctor} onChoose={(type) => model.consultAgain(type)} />
        ) : undefined
      }
    />
  )
}

function Introduction({ doctor }: { doctor: DoctorProfile }) {
  const { positionModel, hospitalModel, departmentModel } = doctor
  return (
    <section className={styles.doctor} aria-label="医生">
      <Avatar picture={doctor.avatar} size="48px" radius="8px" small />
      <p>
        <strong>{knownText(doctor.name)}</strong> <span>{positionModel?.title}</span>
        <br />
        <span>{hospitalModel?.name}</span> <span>{departmentModel?.title}</span>
      </p>
    </section>
  )
}

export default pageModule(DoctorChatModel, DoctorChatPage)
