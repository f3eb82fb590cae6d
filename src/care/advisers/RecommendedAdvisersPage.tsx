import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { AdviserCard } from './AdviserCard'
import styles from './advisers.module.css'
import { openTribe } from './openTribe'
import { headingAt, RecommendedAdvisersModel } from './RecommendedAdvisersModel'

function RecommendedAdvisersPage({ model }: { model: RecommendedAdvisersModel }) {
  const { items } = useModel(model.list)
  return (
    <PageFrame
      title="推荐顾问"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.search()}>搜索更多服务</AppButton>}
      ownScroll
    >
      <PagedList model={model.list} className={styles.list} emptyText="暂无数据">
        {(adviser) => {
          const heading = headingAt(items, items.indexOf(adviser))
          return (
            <li key={adviser.tribe.id}>
              {heading && <h2>{heading}</h2>}
              <AdviserCard
                tribe={adviser.tribe}
                items={adviser.item_list}
                onOpen={() => openTribe(adviser.tribe.id)}
              />
            </li>
          )
        }}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(RecommendedAdvisersModel, RecommendedAdvisersPage)
