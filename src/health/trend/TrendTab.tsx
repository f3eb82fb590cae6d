import { tabModule } from '../../app/home/tabs'
import { notAvailable } from '../../app/navigation/notAvailable'
import { BaseModel } from '../../ui/BaseModel'
import { StateView } from '../../ui/states/StateViews'

class NotYetModel extends BaseModel {
  start() {}
}

export default tabModule(NotYetModel, () => <StateView message={notAvailable} />)
