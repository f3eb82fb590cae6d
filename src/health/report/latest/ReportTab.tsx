import { tabModule } from '../../../navigation/tabModule'
import { MyReports } from './MyReports'
import { MyReportsModel } from './MyReportsModel'

export default tabModule(MyReportsModel, MyReports)
