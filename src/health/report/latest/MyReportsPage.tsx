import { PageModel, pageModule } from '../../../navigation/Page'
import { MyReports } from './MyReports'
import { MyReportsModel } from './MyReportsModel'

class MyReportsPageModel extends PageModel {
  readonly reports = this.part(new MyReportsModel())

  override start() {
    this.reports.start()
  }
}

export default pageModule(MyReportsPageModel, ({ model }) => (
  <MyReports model={model.reports} onBack={() => model.back()} />
))
