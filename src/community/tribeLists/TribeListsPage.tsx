import { HeartPulse } from 'lucide-react'
import { TribeCard } from '../../care'
import { openPage } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { TribePage } from '../pages'
import { placeMark } from './placeMark'
import { TribeListsModel } from './TribeListsModel'
import styles from './TribeListsPage.module.css'

function TribeListsPage({ model }: { model: TribeListsModel }) {
  const { tags, tab, list } = useModel(model)
  return (
    <PageFrame title="为你推荐" onBack={() => model.back()} ownScroll>
      <ViewStateBody model={model} onRetry={() => model.start()}>
        {() => (
          <SwipeTabs titles={tags.map(({ name = '' }) => name)} index={tab} onChange={(at) => model.show(at)}>
            <PagedList model={list} className={cards.cards} emptyText="当前分类下还没有部落哦">
              {(tribe) => (
                <li key={tribe.id}>
                  <TribeCard
                    tribe={tribe}
                    list="recommended"
                    mark={placeMark(list.items.indexOf(tribe))}
                    onOpen={() => openPage(TribePage, { tribeId: tribe.id ?? 0 })}
                  >
                    {tribe.service_price !== 0 && (
                      <span className={styles.price}>
                        <span>
                          <HeartPulse size={18} aria-hidden /> 健康咨询服务
                        </span>
                        <b>¥{decimalText(tribe.service_price)}</b>
                      </span>
                    )}
                  </TribeCard>
                </li>
              )}
            </PagedList>
          </SwipeTabs>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(TribeListsModel, TribeListsPage)
