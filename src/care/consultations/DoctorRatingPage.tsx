import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { Avatar } from '../../ui/controls/Avatar'
import { AppButton } from '../../ui/controls/buttons'
import { RatingForm } from '../../ui/forms/RatingForm'
import { knownText } from '../../ui/texts/knownText'
import { DoctorRatingModel } from './DoctorRatingModel'
import styles from './DoctorRatingPage.module.css'

function DoctorRatingPage({ model }: { model: DoctorRatingModel }) {
  const { avatar, doctor_name } = model.args.order
  return (
    <PageFrame
      title="评价"
      background="#fff"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.submit()}>匿名提交</AppButton>}
    >
      <div className={styles.page}>
        <Avatar picture={avatar} size="72px" small />
        <h2>{knownText(doctor_name)}医生</h2>
        <RatingForm rating={model.rating} caption="医生服务态度" />
      </div>
    </PageFrame>
  )
}

export default pageModule(DoctorRatingModel, DoctorRatingPage)
