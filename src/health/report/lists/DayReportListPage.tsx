import { measuredPersons } from '../../../app/measuredPersons'
import { PageModel, pageModule } from '../../../app/navigation/Page'
import { PageFrame } from '../../../app/navigation/PageFrame'
import { useModel } from '../../../ui/useModel'
import type { DayReportListArgs } from '../../pages'
import { reportKinds } from '../reportKinds'
import { ReportDays } from './ReportDays'
import { ReportListModel } from './ReportListModel'

class DayReportListModel extends PageModel<DayReportListArgs, string | number> {
  readonly list = this.part(
    new ReportListModel(this.reports, { ...this.args, date: this.args.day }, this.close),
  )

  override start() {
    this.follow(measuredPersons)
    this.list.initData()
  }

  private get reports() {
    const { kind, trainModel } = this.args
    const { lists } = reportKinds[kind]
    return lists.find((reports) => reports.trainModel === trainModel) ?? lists.at(-1)!
  }
}

function DayReportListPage({ model }: { model: DayReportListModel }) {
  const { list } = useModel(model)
  return (
    <PageFrame title={`${list.personName}:${list.reports.dayTitle}`} onBack={() => model.back()} ownScroll>
      <ReportDays model={list} />
    </PageFrame>
  )
}

export default pageModule(DayReportListModel, DayReportListPage)
