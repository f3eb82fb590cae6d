import { PageModel, pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { patients } from '../../../session/patients'
import { useModel } from '../../../ui/useModel'
import type { DayReportListArgs } from '../../pages'
import { ReportDays } from './ReportDays'
import { ReportListModel } from './ReportListModel'
import { reportKinds } from './reportKinds'

class DayReportListModel extends PageModel<DayReportListArgs, string | number> {
  readonly list = this.part(
    new ReportListModel(this.definition, { ...this.args, date: this.args.day }, this.close),
  )

  override start() {
    this.follow(patients)
    this.list.initData()
  }

  private get definition() {
    const { kind, trainModel } = this.args
    const { lists } = reportKinds[kind]
    return lists.find((list) => list.trainModel === trainModel) ?? lists.at(-1)!
  }
}

function DayReportListPage({ model }: { model: DayReportListModel }) {
  const { list } = useModel(model)
  return (
    <PageFrame title={`${list.personName}:${list.definition.dayTitle}`} onBack={() => model.back()} ownScroll>
      <ReportDays model={list} />
    </PageFrame>
  )
}

export default pageModule(DayReportListModel, DayReportListPage)
