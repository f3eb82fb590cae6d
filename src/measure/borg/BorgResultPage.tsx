import { ChevronLeft } from 'lucide-react'
import { PageModel, pageModule } from '../../app/navigation/Page'
import { BLUE_GRADIENT, useStatusBarColour } from '../../ui/layers/statusBar'
import { BorgCard } from './BorgCard'
import styles from './BorgResultPage.module.css'

class BorgResultModel extends PageModel<{ score: number }> {}

function BorgResultPage({ model }: { model: BorgResultModel }) {
  useStatusBarColour(BLUE_GRADIENT)
  return (
    <div className={styles.page}>
      <button type="button" className={styles.back} aria-label="返回" onClick={() => model.back()}>
        <ChevronLeft size="0.48rem" />
      </button>
      <BorgCard score={model.args.score} />
    </div>
  )
}

export default pageModule(BorgResultModel, BorgResultPage)
