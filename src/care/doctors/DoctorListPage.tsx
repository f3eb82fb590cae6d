/*
 * Draws the page on which a doctor is looked for: a search bar, a bar of four drop-down filters
 * and the list of what was found. It keeps no state of its own. What the user does goes to the
 * model, which changes the filter and loads, and the page reads headings, filter and open panel
 * back from there.
 */
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import styles from '../../ui/card.module.css'
import { DropDownFilterBar, type Filter } from '../../ui/controls/DropDownFilterBar'
import { SearchBar } from '../../ui/controls/SearchBar'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { DoctorCard } from './DoctorCard'
import { DoctorListModel } from './DoctorListModel'
import type { Choice, FilterChoices } from './FilterChoices'
import { ChoicePanel, MorePanel, RegionPanel } from './FilterPanels'

function DoctorListPage({ model }: { model: DoctorListModel }) {
  // The filter is changed in place and stays the same object, so a redraw rests on the model's
  // notify and not on comparing filters.
  const { headings, hospitals, departments, filter, openFilter } = useModel(model)
  return (
    <PageFrame
      title="找医生"
      onBack={() => model.close()}
      search={
        <SearchBar
          hint="请输入医生、医院、科室名称搜索"
          value={model.searchText}
          onChange={(text) => model.setSearchText(text)}
          onSearch={model.search}
          onLeave={model.leaveSearch}
          noButton
          isSearched={filter.name !== ''}
        />
      }
      ownScroll
    >
      <DropDownFilterBar
        open={openFilter}
        onOpen={(at) => model.showFilter(at)}
        filters={[
          { title: headings.region, menu: (close) => <RegionPanel model={model} close={close} /> },
          choiceFilter(headings.hospital, hospitals, filter.hospital, (choice) =>
            model.chooseHospital(choice),
          ),
          choiceFilter(headings.department, departments, filter.department, (choice) =>
            model.chooseDepartment(choice),
          ),
          { title: '筛选', menu: (close) => <MorePanel model={model} close={close} /> },
        ]}
      />
      <PagedList model={model.doctors} className={styles.cards} emptyText="暂无数据">
        {(doctor) => (
          <li key={doctor.user_id}>
            <DoctorCard doctor={doctor} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

/**
 * Builds the entry for a filter with a single column. The title and the chosen id come separately
 * because a heading shows a name while the filter holds only an id. Both are plain values, so the
 * entry has to be built anew at each drawing to be up to date.
 */
function choiceFilter(
  title: string,
  choices: FilterChoices,
  chosen: string,
  onChoose: (choice: Choice) => void,
): Filter {
  return {
    title,
    menu: (close) => (
      <ChoicePanel
        choices={choices}
        chosen={chosen}
        onChoose={(choice) => {
          // One tap settles such a filter, so the panel closes without waiting for the load that
          // the choice begins. The region's panel closes only when the model says that it's
          // settled.
          close()
          onChoose(choice)
        }}
      />
    ),
  }
}

export default pageModule(DoctorListModel, DoctorListPage)
