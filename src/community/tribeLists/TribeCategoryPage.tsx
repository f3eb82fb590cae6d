import { ChevronDown } from 'lucide-react'
import { fullImageUrl } from '../../api/imageUrl'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { Carousel } from '../../ui/images/Carousel'
import { PagedList } from '../../ui/lists/PagedList'
import { EmptyView, StateButton } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import { TribeCategoryModel } from './TribeCategoryModel'
import styles from './TribeCategoryPage.module.css'
import { TribeRow } from './TribeRow'

const ALL = 0

/** What a tab says that has no tribes, and the way to find some. */
const noTribes = { message: '您还没有加入部落，快去加入吧', wayOn: '寻找部落' }
const nothing = [noTribes, noTribes, { message: '您还没有购买服务，快去购买吧', wayOn: '购买服务' }]

function TribeCategoryPage({ model }: { model: TribeCategoryModel }) {
  const { titles, lists, tab, order } = useModel(model)
  return (
    <PageFrame
      title="部落"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.search()}>
          搜索
        </button>
      }
      ownScroll
    >
      <Banners model={model} />
      <SwipeTabs
        titles={titles}
        index={tab}
        onChange={(at) => model.show(at)}
        beside={
          <button
            type="button"
            className={styles.order}
            onClick={({ currentTarget }) => model.chooseOrder(currentTarget)}
          >
            {order.name}
            <ChevronDown size={16} aria-hidden />
          </button>
        }
      >
        {lists.map((list, at) => (
          <PagedList
            key={at}
            model={list}
            className={cards.cards}
            empty={
              <EmptyView
                message={nothing[at]!.message}
                button={<StateButton onClick={() => model.show(ALL)}>{nothing[at]!.wayOn}</StateButton>}
              />
            }
          >
            {(tribe) => (
              <li key={tribe.id}>
                <TribeRow tribe={tribe} model={model} place={list.items.indexOf(tribe)} />
              </li>
            )}
          </PagedList>
        ))}
      </SwipeTabs>
    </PageFrame>
  )
}

function Banners({ model }: { model: TribeCategoryModel }) {
  const { banners } = model
  if (banners?.length === 0) return null
  return (
    <div className={styles.banners}>
      {banners && (
        <Carousel label="活动">
          {banners.map((banner, at) => (
            <button key={at} type="button" onClick={() => model.openBanner(banner)}>
              <NetworkImageView src={fullImageUrl(banner.image)} alt={banner.ad_description} />
            </button>
          ))}
        </Carousel>
      )}
    </div>
  )
}

export default pageModule(TribeCategoryModel, TribeCategoryPage)
