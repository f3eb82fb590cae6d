import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { drawQuestion } from './drawQuestion'
import { MyQuestionsModel } from './MyQuestionsModel'

const titles = ['待回答', '已回答', '已过期']

function MyQuestionsPage({ model }: { model: MyQuestionsModel }) {
  const { lists, tab } = useModel(model)
  return (
    <PageFrame title="我的问答" onBack={() => model.back()} ownScroll>
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.show(at)}>
        {lists.map((list, at) => (
          <PagedList key={at} model={list} className={cards.cards} step={6}>
            {drawQuestion}
          </PagedList>
        ))}
      </SwipeTabs>
    </PageFrame>
  )
}

export default pageModule(MyQuestionsModel, MyQuestionsPage)
