import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import mountains from './mountains.svg'
import { BreathingPerson } from './pictures'
import { RecommendedMethodModel } from './RecommendedMethodModel'
import styles from './RecommendedMethodPage.module.css'

function RecommendedMethodPage({ model }: { model: RecommendedMethodModel }) {
  useModel(model)
  return (
    <PageFrame
      title={model.title}
      bar="band"
      background={`url("${mountains}") bottom / cover`}
      onBack={() => model.back()}
    >
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => <Recommendation model={model} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function Recommendation({ model }: { model: RecommendedMethodModel }) {
  const { gameRecordId } = model
  if (!gameRecordId) return <EmptyView message="暂无推荐的功法" onRefresh={() => model.load()} />
  return (
    <div className={styles.page}>
      <p>根据您的测试结果专门为您挑选了</p>
      <figure>
        <BreathingPerson inhaling />
        <figcaption>吸气功法</figcaption>
      </figure>
      <figure>
        <BreathingPerson inhaling={false} />
        <figcaption>呼气功法</figcaption>
      </figure>
      <AppButton shadow onClick={() => model.openSkills(gameRecordId)}>
        去修炼功法
      </AppButton>
    </div>
  )
}

export default pageModule(RecommendedMethodModel, RecommendedMethodPage)
