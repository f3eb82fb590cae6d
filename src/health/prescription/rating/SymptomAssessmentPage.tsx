import { Frown, type LucideIcon, Meh, Smile } from 'lucide-react'
import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { AppButton, ChoiceButton } from '../../../ui/controls/buttons'
import { useModel } from '../../../ui/useModel'
import { BodyFigure } from './BodyFigure'
import { SymptomAssessmentModel } from './SymptomAssessmentModel'
import styles from './SymptomAssessmentPage.module.css'

/** Each at the place of its code. */
const symptoms = ['胸闷', '头晕', '乏力', '身体疼痛', '气短']

const painScores = Array.from({ length: 10 }, (_, at) => at + 1)

const painFaces: readonly (readonly [LucideIcon, string])[] = [
  [Smile, '轻度'],
  [Meh, '中度'],
  [Frown, '重度'],
]

function SymptomAssessmentPage({ model }: { model: SymptomAssessmentModel }) {
  useModel(model)
  return (
    <PageFrame title="症状评估" bar="band" onBack={() => model.back()} footer={<Buttons model={model} />}>
      <div className={styles.page}>
        <section className={styles.card}>
          <h2>如果出现了不适，请选择症状</h2>
          <div className={styles.symptoms}>
            {symptoms.map((symptom, code) => (
              <ChoiceButton
                key={symptom}
                chosen={model.symptoms.includes(code)}
                onClick={() => model.toggleSymptom(code)}
              >
                {symptom}
              </ChoiceButton>
            ))}
          </div>
        </section>
        <section className={styles.card}>
          <h2>请选择疼痛部位</h2>
          <PainPositions model={model} />
        </section>
        <section className={styles.card}>
          <h2>疼痛评分</h2>
          <div className={styles.scores}>
            {painScores.map((score) => (
              <button
                key={score}
                type="button"
                aria-pressed={score === model.painScore}
                onClick={() => model.choosePainScore(score)}
              >
                <span>{score}</span>
              </button>
            ))}
          </div>
          <div className={styles.faces}>
            {painFaces.map(([Face, text]) => (
              <span key={text}>
                <Face size="0.56rem" strokeWidth={1.5} aria-hidden />
                {text}
              </span>
            ))}
          </div>
        </section>
      </div>
    </PageFrame>
  )
}

interface Props {
  model: SymptomAssessmentModel
}

/** "提交" lies where it does on the page before: whoever taps that one twice doesn't report by accident that all was well. */
function Buttons({ model }: Props) {
  return (
    <>
      <button type="button" className={styles.none} onClick={() => model.submitNothing()}>
        无以上情况
      </button>
      <AppButton onClick={() => model.submit()}>提交</AppButton>
    </>
  )
}

const arms = [1, 2]
const legs = [4, 5]

/** The names of the parts of the body, around a figure that shows which of them hurt. */
function PainPositions({ model }: Props) {
  const { positions } = model
  const button = (place: string, text: string, codes: readonly number[], name = text) => (
    <button
      type="button"
      style={{ gridArea: place }}
      aria-label={name}
      aria-pressed={codes.some((code) => positions.includes(code))}
      onClick={() => model.togglePositions(codes)}
    >
      {text}
    </button>
  )
  return (
    <div className={styles.body}>
      {button('arms', '上肢', arms)}
      {button('head', '头颈部', [0])}
      {button('trunk', '躯干', [3])}
      {button('legs', '下肢', legs)}
      {arms.some((code) => positions.includes(code)) && (
        <>
          {button('left-arm', '左', [1], '左上肢')}
          {button('right-arm', '右', [2], '右上肢')}
        </>
      )}
      {legs.some((code) => positions.includes(code)) && (
        <>
          {button('left-leg', '左', [4], '左下肢')}
          {button('right-leg', '右', [5], '右下肢')}
        </>
      )}
      <BodyFigure marked={positions} />
    </div>
  )
}

export default pageModule(SymptomAssessmentModel, SymptomAssessmentPage)
