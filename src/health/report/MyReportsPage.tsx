import { PageModel, pageModule } from '../../app/navigation/Page'
import { MyReports } from './MyReports'
import { MyReportsModel } from './MyReportsModel'

class MyReportsPageModel extends PageModel {
  readonly reports = new MyReportsModel()

  override start() {
    this.own(() => this.reports.dispose())
    this.reports.start()
  }
}

export default pageModule(MyReportsPageModel, ({ model }) => (
  <MyReports model={model.reports} onBack={() => model.back()} />
))
