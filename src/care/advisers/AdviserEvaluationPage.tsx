import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { RatingForm } from '../../ui/forms/RatingForm'
import { useModel } from '../../ui/useModel'
import { AdviserEvaluationModel, MAX_LENGTH } from './AdviserEvaluationModel'
import styles from './AdviserEvaluationPage.module.css'

const levels = ['很差', '较差', '一般', '满意', '非常好']

function AdviserEvaluationPage({ model }: { model: AdviserEvaluationModel }) {
  const { rating, isAnonymous, accepted } = useModel(model)
  const { length } = rating.text
  return (
    <PageFrame
      title="评价"
      background="#fff"
      onBack={() => model.leave()}
      footer={
        <AppButton disabled={accepted !== undefined} onClick={() => model.submit()}>
          提交评价
        </AppButton>
      }
    >
      <div className={styles.page}>
        <h2>请对顾问的服务进行评价</h2>
        <RatingForm
          rating={rating}
          caption={<span className={styles.level}>{levels[rating.stars - 1]}</span>}
          maxLength={200}
        />
        <div className={styles.foot}>
          <ImageCheckBox checked={isAnonymous} onChange={(checked) => model.setAnonymous(checked)}>
            匿名评价
          </ImageCheckBox>
          <span data-excess={length > MAX_LENGTH}>
            最多输入{length}/{MAX_LENGTH}字
          </span>
        </div>
      </div>
    </PageFrame>
  )
}

export default pageModule(AdviserEvaluationModel, AdviserEvaluationPage)
