import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { patients } from '../../session/patients'
import { useModel } from '../../ui/useModel'
import type { BreathReportArgs } from '../pages'
import { BreathReportModel } from './BreathReportModel'
import { BreathReportView } from './BreathReportView'
import { reportTitle } from './breathReport'

class BreathReportPageModel extends PageModel<BreathReportArgs, number> {
  readonly report = this.part(new BreathReportModel(this.args.recordId, this.args.person ?? patients.current))

  override start() {
    this.report.load()
  }

  choose() {
    this.close(this.args.recordId)
  }
}

function BreathReportPage({ model }: { model: BreathReportPageModel }) {
  const { record } = useModel(model.report)
  const { trainModel, chooseMode } = model.args
  return (
    <PageFrame
      title={reportTitle(record?.result.train_model ?? trainModel)}
      onBack={() => model.back()}
      actions={
        chooseMode && (
          <button type="button" onClick={() => model.choose()}>
            选择
          </button>
        )
      }
    >
      <BreathReportView model={model.report} />
    </PageFrame>
  )
}

export default pageModule(BreathReportPageModel, BreathReportPage)
