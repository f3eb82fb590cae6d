import { tabModule } from '../../app/home/tabs'
import { MyReports } from './MyReports'
import { MyReportsModel } from './MyReportsModel'

export default tabModule(MyReportsModel, MyReports)
