import { ChevronLeft } from 'lucide-react'
import { useLayoutEffect, useRef } from 'react'
import { PageModel, pageModule } from '../../navigation/Page'
import { takeFocus } from '../../ui/layers/focus'
import { BLUE_GRADIENT, useStatusBarColour } from '../../ui/layers/statusBar'
import { BorgCard } from './BorgCard'
import styles from './BorgResultPage.module.css'
import { borgAdviceText } from './borgBands'

class BorgResultModel extends PageModel<{ score: number }> {}

function BorgResultPage({ model }: { model: BorgResultModel }) {
  const { score } = model.args
  const page = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => takeFocus(page.current!), [])
  useStatusBarColour(BLUE_GRADIENT)
  return (
    <div className={styles.page} ref={page} tabIndex={-1}>
      <button type="button" className={styles.back} aria-label="返回" onClick={() => model.back()}>
        <ChevronLeft size="0.48rem" />
      </button>
      <div className={styles.card}>
        <BorgCard score={score} advice={borgAdviceText(score)} />
      </div>
    </div>
  )
}

export default pageModule(BorgResultModel, BorgResultPage)
