import { ChevronRight, MessageSquareText, Phone } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { Avatar } from '../../ui/controls/Avatar'
import { AppButton } from '../../ui/controls/buttons'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { knownText } from '../../ui/texts/knownText'
import { useModel } from '../../ui/useModel'
import { bothTypes, consultationTypes, isOffered, startOf } from './consultationTypes'
import { DoctorCommentRow } from './DoctorCommentRow'
import { DoctorDetailModel } from './DoctorDetailModel'
import styles from './DoctorDetailPage.module.css'
import { DoctorTitle, StoppedMark } from './DoctorTitle'
import { figureText } from './figureText'

function DoctorDetailPage({ model }: { model: DoctorDetailModel }) {
  const { args, profile, consultationType } = useModel(model)
  const start = profile.record && startOf(profile.record, consultationType)
  return (
    <PageFrame
      title="医生介绍"
      bar="blue"
      onBack={() => model.back()}
      footer={
        start && (
          <AppButton disabled={!start.canStart} onClick={() => model.startConsultation()}>
            {start.text}
          </AppButton>
        )
      }
    >
      <Introduction doctor={args.doctor} />
      <section className={styles.card}>
        <ViewStateBody
          model={profile}
          onRetry={() => profile.load()}
          empty={<EmptyView message="暂无数据" onRefresh={() => profile.load()} />}
        >
          {() => <ConsultationTypes model={model} />}
        </ViewStateBody>
      </section>
      <Comments model={model} />
    </PageFrame>
  )
}

function Introduction({ doctor }: { doctor: DoctorProfile }) {
  const figures = {
    接诊率: figureText(doctor.jiezhenlv, '%'),
    问诊人次: figureText(doctor.jiezhennum),
    好评率: figureText(doctor.positiveRate, '%'),
  }
  return (
    <section className={styles.introduction}>
      <div className={styles.head}>
        <Avatar picture={doctor.avatar} size="56px" />
        <DoctorTitle doctor={doctor} />
        <StoppedMark doctor={doctor} />
      </div>
      <dl className={styles.figures}>
        {Object.entries(figures).map(([name, value]) => (
          <div key={name}>
            <dt>{name}: </dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <p>擅长: {knownText(doctor.goodAt)}</p>
      {doctor.hospitalModel?.name && <p>简介: 毕业于{doctor.hospitalModel.name}</p>}
    </section>
  )
}

const icons = { 1: MessageSquareText, 2: Phone }

function ConsultationTypes({ model }: { model: DoctorDetailModel }) {
  const { args, profile, consultationType } = useModel(model)
  const [first, ...others] = consultationTypes[consultationType ?? 2].notes
  return (
    <>
      <div className={styles.types}>
        {bothTypes.map((type) => {
          const { name, fee } = consultationTypes[type]
          const Icon = icons[type]
          return (
            <button
              key={type}
              type="button"
              aria-pressed={type === consultationType}
              data-offered={isOffered(type, profile.record)}
              onClick={() => model.choose(type)}
            >
              <Icon size={24} aria-hidden />
              <span>
                {name}
                <b>￥{figureText(args.doctor[fee])}元</b>
              </span>
            </button>
          )
        })}
      </div>
      <div className={styles.notes}>
        <p>{first}</p>
        {others.map((note) => (
          <p key={note}>{note}</p>
        ))}
      </div>
    </>
  )
}

function Comments({ model }: { model: DoctorDetailModel }) {
  const { comments } = model
  const { record } = useModel(comments)
  return (
    <section className={styles.card}>
      <header className={styles.commentsHead}>
        <h2>大家的评价 ({record?.total ?? 0})</h2>
        <button type="button" onClick={() => model.openComments()}>
          查看全部 <ChevronRight size={16} aria-hidden />
        </button>
      </header>
      <ViewStateBody model={comments} onRetry={() => comments.load()}>
        {() =>
          record?.comments.length ? (
            record.comments.map((comment, at) => <DoctorCommentRow key={at} comment={comment} />)
          ) : (
            <p className={styles.none}>暂无数据</p>
          )
        }
      </ViewStateBody>
    </section>
  )
}

export default pageModule(DoctorDetailModel, DoctorDetailPage)
