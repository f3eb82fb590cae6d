import { Search } from 'lucide-react'
import { WebFrame } from '../../media/web'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { SearchBar } from '../../ui/controls/SearchBar'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { useModel } from '../../ui/useModel'
import { MedicationIntroModel } from './MedicationIntroModel'

/** In the order of `MedicineClass`. */
const classes = ['控制药物', '缓解药物', '其他']

function MedicationIntroPage({ model }: { model: MedicationIntroModel }) {
  const { tab, searching, searchText, url, loads } = useModel(model)
  const frame = url && <WebFrame key={loads} url={url} title={classes[tab]!} />
  if (searching)
    return (
      <PageFrame
        title="药物介绍"
        ownScroll
        search={
          <SearchBar
            hint="药品名称"
            value={searchText}
            onChange={(text) => model.setSearchText(text)}
            onSearch={() => model.search()}
            onCancel={() => model.back()}
          />
        }
      >
        {frame}
      </PageFrame>
    )
  return (
    <PageFrame
      title="药物介绍"
      onBack={() => model.back()}
      ownScroll
      actions={
        <button type="button" aria-label="搜索" onClick={() => model.beginSearch()}>
          <Search size={22} />
        </button>
      }
    >
      <SwipeTabs titles={classes} index={tab} onChange={(at) => model.selectTab(at)}>
        {frame}
      </SwipeTabs>
    </PageFrame>
  )
}

export default pageModule(MedicationIntroModel, MedicationIntroPage)
