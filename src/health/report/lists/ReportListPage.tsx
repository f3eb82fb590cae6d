import { CalendarDays, ChartLine } from 'lucide-react'
import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { SwipeTabs } from '../../../ui/controls/SwipeTabs'
import { useModel } from '../../../ui/useModel'
import { ReportDays } from './ReportDays'
import { ReportListPageModel } from './ReportListPageModel'

function ReportListPage({ model }: { model: ReportListPageModel }) {
  const { lists, tab, title, args } = useModel(model)
  const pages = lists.map((list) => <ReportDays key={list.definition.dayTitle} model={list} />)
  return (
    <PageFrame
      title={title}
      onBack={() => model.back()}
      ownScroll
      actions={
        <>
          <button type="button" aria-label="日历" onClick={() => model.openCalendar()}>
            <CalendarDays size={22} />
          </button>
          {args.kind !== 'therapies' && (
            <button type="button" aria-label="呼吸数据" onClick={() => model.openBreathingData()}>
              <ChartLine size={22} />
            </button>
          )}
        </>
      }
    >
      {pages.length > 1 ? (
        <SwipeTabs
          titles={lists.map(({ definition }) => definition.tab!)}
          index={tab}
          onChange={(at) => model.selectTab(at)}
        >
          {pages}
        </SwipeTabs>
      ) : (
        pages
      )}
    </PageFrame>
  )
}

export default pageModule(ReportListPageModel, ReportListPage)
