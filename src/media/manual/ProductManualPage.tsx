/*
 * Shows the state of loading the manual, then its pages with two buttons for turning them. Buttons
 * and scrolling both end in `setPdfPage`; what the model then tells comes back as `shownPage`, to
 * which `PdfPages` scrolls if another page is in view.
 */
import { Minus, Plus } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { LoadingView, NetworkErrorView, StateView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import { PdfPages } from './PdfPages'
import { ProductManualModel } from './ProductManualModel'
import styles from './ProductManualPage.module.css'

function ProductManualPage({ model }: { model: ProductManualModel }) {
  // `progress` stays undefined for a manual that the phone still keeps, so no percentage appears;
  // 0 already means the network.
  const { viewState, viewStateError, progress, pages, shownPage } = useModel(model)
  // `PdfPages` scrolls to a child as soon as it's mounted, so the pages have to be there first.
  const isOpen = viewState === 'idle'
  return (
    <PageFrame
      title=""
      name="使用说明书"
      onBack={() => model.back()}
      actions={isOpen && <span className={styles.counter}>{`${shownPage + 1} - ${pages.length}`}</span>}
      ownScroll
    >
      {viewState === 'busy' &&
        (progress === undefined ? <LoadingView /> : <StateView message={`加载中...${progress}%`} />)}
      {viewState === 'error' && <NetworkErrorView message={viewStateError!.message} onRetry={model.load} />}
      {isOpen && (
        <>
          <PdfPages pages={pages} shown={shownPage} onShow={(page) => model.setPdfPage(page)} />
          <div className={styles.turning}>
            <button type="button" aria-label="上一页" onClick={() => model.setPdfPage(shownPage - 1)}>
              <Minus />
            </button>
            <button type="button" aria-label="下一页" onClick={() => model.setPdfPage(shownPage + 1)}>
              <Plus />
            </button>
          </div>
        </>
      )}
    </PageFrame>
  )
}

export default pageModule(ProductManualModel, ProductManualPage)
