import { lookupText } from '../../platform/texts'
import { InhalerTrainingResultModel } from './InhalerTrainingResultModel'
import { InhalerTrainingResultView } from './InhalerTrainingResultView'
import { reportPage } from './reportPage'

export default reportPage(
  lookupText('xunlianjielun'),
  ({ groupKey }: { groupKey: string }) => new InhalerTrainingResultModel(groupKey),
  InhalerTrainingResultView,
)
