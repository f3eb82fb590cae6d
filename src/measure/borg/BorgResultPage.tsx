/*
 * Shows the result of a Borg rating as a page of its own. The score arrives as the page's
 * argument, and both the card and its advice are derived from it, so the advice fits the label and
 * colour beside it.
 */
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { BorgCard } from './BorgCard'
import styles from './BorgResultPage.module.css'
import { borgAdviceText } from './borgBands'

class BorgResultModel extends PageModel<{ score: number }> {}

function BorgResultPage({ model }: { model: BorgResultModel }) {
  const { score } = model.args
  return (
    <PageFrame
      title=""
      name="评分结果"
      bar="band"
      background="var(--blue-gradient)"
      onBack={() => model.back()}
    >
      <div className={styles.page}>
        <BorgCard score={score} advice={borgAdviceText(score)} />
      </div>
    </PageFrame>
  )
}

export default pageModule(BorgResultModel, BorgResultPage)
