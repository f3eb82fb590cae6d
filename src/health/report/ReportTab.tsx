import { tabModule } from '../../app/home/tabs'
import { BaseModel } from '../../ui/BaseModel'
import { StateView } from '../../ui/states/StateViews'

class NotYetModel extends BaseModel {
  start() {}
}

export default tabModule(NotYetModel, () => <StateView message="该功能暂未开放，敬请期待" />)
