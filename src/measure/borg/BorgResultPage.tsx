import { ChevronLeft } from 'lucide-react'
import { useLayoutEffect, useRef } from 'react'
import { PageModel, pageModule } from '../../app/navigation/Page'
import { takeFocus } from '../../ui/layers/focus'
import { BLUE_GRADIENT, useStatusBarColour } from '../../ui/layers/statusBar'
import { BorgCard } from './BorgCard'
import styles from './BorgResultPage.module.css'

class BorgResultModel extends PageModel<{ score: number }> {}

function BorgResultPage({ model }: { model: BorgResultModel }) {
  const page = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => takeFocus(page.current!), [])
  useStatusBarColour(BLUE_GRADIENT)
  return (
    <div className={styles.page} ref={page} tabIndex={-1}>
      <button type="button" className={styles.back} aria-label="返回" onClick={() => model.back()}>
        <ChevronLeft size="0.48rem" />
      </button>
      <BorgCard score={model.args.score} />
    </div>
  )
}

export default pageModule(BorgResultModel, BorgResultPage)
