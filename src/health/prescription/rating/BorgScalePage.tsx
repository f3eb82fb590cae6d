import { Annoyed, Frown, Laugh, type LucideIcon, Meh, Smile } from 'lucide-react'
import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { AppButton } from '../../../ui/controls/buttons'
import { phrases } from '../../../ui/phrases'
import { useModel } from '../../../ui/useModel'
import { BorgScaleModel } from './BorgScaleModel'
import styles from './BorgScalePage.module.css'

interface Group {
  readonly face: LucideIcon
  readonly steps: readonly (readonly [score: number, title: string])[]
}

/** From the lightest to the hardest. */
const groups: readonly Group[] = [
  {
    face: Laugh,
    steps: [
      [0, '完全没有'],
      [0.5, '刚感觉到'],
      [1, '非常轻松'],
      [2, '轻松'],
    ],
  },
  {
    face: Smile,
    steps: [
      [3, '较轻松'],
      [4, '温和'],
    ],
  },
  {
    face: Meh,
    steps: [
      [5, '适中'],
      [6, '有点累'],
    ],
  },
  {
    face: Annoyed,
    steps: [
      [7, '较累'],
      [8, '很累'],
    ],
  },
  {
    face: Frown,
    steps: [
      [9, '极其劳累'],
      [10, '精疲力尽'],
    ],
  },
]

function BorgScalePage({ model }: { model: BorgScaleModel }) {
  useModel(model)
  return (
    <PageFrame
      title="疲劳程度"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.submit()}>提交</AppButton>}
    >
      <div className={styles.page}>
        <header className={styles.header}>
          <h2>{phrases('Borg自觉疲劳评分量表')}</h2>
          <p>{phrases('请对您训练时的疲劳程度进行评分')}</p>
          <p className={styles.note}>{phrases('*若容易疲劳，可采用间歇运动形式进行，或暂停训练')}</p>
        </header>
        <div className={styles.scale} role="radiogroup" aria-label="疲劳程度">
          {groups.map(({ face: Face, steps }, at) => (
            <div key={at} className={styles.group} data-group={at}>
              <div>
                {steps.map(([score, title]) => (
                  <label key={score}>
                    <input
                      type="radio"
                      name="borg"
                      checked={model.score === score}
                      onChange={() => model.choose(score)}
                    />
                    <span>
                      <strong>{score}</strong>分
                    </span>
                    {title}
                  </label>
                ))}
              </div>
              <Face size="1.1rem" strokeWidth={1.5} aria-hidden />
            </div>
          ))}
        </div>
      </div>
    </PageFrame>
  )
}

export default pageModule(BorgScaleModel, BorgScalePage)
