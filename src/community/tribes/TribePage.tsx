import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { TribeHome } from './TribeHome'
import { TribeIntro } from './TribeIntro'
import { TribePageModel } from './TribePageModel'

function TribePage({ model }: { model: TribePageModel }) {
  const { record } = useModel(model.tribe)
  if (!record)
    return (
      <PageFrame title="部落" bar="blue" onBack={() => model.back()}>
        <ViewStateBody model={model.tribe} onRetry={() => model.start()}>
          {() => null}
        </ViewStateBody>
      </PageFrame>
    )
  const View = record.is_member === 0 ? TribeIntro : TribeHome
  return <View model={model} tribe={record} />
}

export default pageModule(TribePageModel, TribePage)
