import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { DropDownFilterBar } from '../../ui/controls/DropDownFilterBar'
import { SearchBar } from '../../ui/controls/SearchBar'
import { PagedList } from '../../ui/lists/PagedList'
import { useModel } from '../../ui/useModel'
import { DoctorCard } from './DoctorCard'
import { DoctorListModel } from './DoctorListModel'
import styles from './DoctorListPage.module.css'
import { ChoicePanel, MorePanel, RegionPanel } from './FilterPanels'

function DoctorListPage({ model }: { model: DoctorListModel }) {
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
        />
      }
      ownScroll
    >
      <DropDownFilterBar
        open={openFilter}
        onOpen={(at) => model.showFilter(at)}
        filters={[
          { title: headings.region, menu: (close) => <RegionPanel model={model} close={close} /> },
          {
            title: headings.hospital,
            menu: (close) => (
              <ChoicePanel
                choices={hospitals}
                chosen={filter.hospital}
                onChoose={(choice) => {
                  close()
                  model.chooseHospital(choice)
                }}
              />
            ),
          },
          {
            title: headings.department,
            menu: (close) => (
              <ChoicePanel
                choices={departments}
                chosen={filter.department}
                onChoose={(choice) => {
                  close()
                  model.chooseDepartment(choice)
                }}
              />
            ),
          },
          { title: '筛选', menu: (close) => <MorePanel model={model} close={close} /> },
        ]}
      />
      <PagedList model={model.doctors} className={styles.doctors} emptyText="暂无数据">
        {(doctor) => (
          <li key={doctor.user_id}>
            <DoctorCard doctor={doctor} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(DoctorListModel, DoctorListPage)
