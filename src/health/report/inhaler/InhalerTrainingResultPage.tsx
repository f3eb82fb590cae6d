import { lookupText } from '../../../platform/texts'
import { reportPage } from '../reportPage'
import { InhalerTrainingResultModel } from './InhalerTrainingResultModel'
import { InhalerTrainingResultView } from './InhalerTrainingResultView'

export default reportPage(
  lookupText('xunlianjielun'),
  ({ groupKey }: { groupKey: string }) => new InhalerTrainingResultModel(groupKey),
  InhalerTrainingResultView,
)
