import { ClipboardList, House, LineChart, UserRound } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { MeetsStatusBar, useStatusBarColour } from '../../ui/layers/statusBar'
import { DrawGuard } from '../../ui/states/DrawGuard'
import { LoadingView, NetworkErrorView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import { HomeModel } from './HomeModel'
import styles from './HomePage.module.css'
import { homeTabs } from './homeTabs'
import { UpdateNotice } from './UpdateNotice'

const icons = [House, LineChart, ClipboardList, UserRound]

function HomePage({ model }: { model: HomeModel }) {
  const { tab: current, tabs } = useModel(model)
  useStatusBarColour(homeTabs[current]!.topColour)
  return (
    <>
      <MeetsStatusBar value={false}>
        {homeTabs.map(({ text }, at) => (
          <section key={text} className={styles.tab} aria-label={text} hidden={at !== current}>
            <DrawGuard>
              <TabContent tab={tabs[at]} onRetry={() => model.selectTab(at)} />
            </DrawGuard>
          </section>
        ))}
      </MeetsStatusBar>
      <UpdateNotice />
      <nav className={styles.bar}>
        {homeTabs.map(({ text }, at) => {
          const Icon = icons[at]!
          return (
            <button
              key={text}
              type="button"
              className={styles.item}
              aria-current={at === current ? 'page' : undefined}
              onClick={() => model.selectTab(at)}
            >
              <Icon size={19} />
              {text}
            </button>
          )
        })}
      </nav>
    </>
  )
}

function TabContent({ tab, onRetry }: { tab: HomeModel['tabs'][number]; onRetry: () => void }) {
  if (!tab) return <LoadingView />
  if (tab === 'failed') return <NetworkErrorView onRetry={onRetry} />
  return <tab.View />
}

export default pageModule(HomeModel, HomePage)
