/*
 * Keeps the state behind a list of doctors that is narrowed by region, hospital, department,
 * further filters and a search text. There is one filter, which the doctors part owns: choices are
 * written into it through change, which only redraws, and the list is asked for again where
 * initData follows. A settled region also decides which hospitals are offered.
 */
import { FilteredPageModel } from '../../navigation/FilteredPageModel'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { HideKeyboardEvent } from '../../session/events'
import { type DoctorFilter, DoctorListQuery } from './DoctorListQuery'
import { type Choice, FilterChoices, fetchChoices } from './FilterChoices'
import { RegionFilter } from './RegionFilter'

export class DoctorListModel extends FilteredPageModel<{ serviceType?: number } | undefined> {
  readonly doctors = this.part(new DoctorListQuery())
  readonly region = this.part(new RegionFilter())
  readonly hospitals = this.part(new FilterChoices('全部'))
  readonly departments = this.part(new FilterChoices('全部'))
  readonly levels = this.part(new FilterChoices('不限'))
  readonly positions = this.part(new FilterChoices('不限'))
  /** What the last choice in each panel was; a panel that is left half-way changes no heading. */
  headings = { region: '全国', hospital: '医院', department: '科室' }
  searchText = ''

  get filter(): Readonly<DoctorFilter> {
    return this.doctors.filter
  }

  override start() {
    this.on(HideKeyboardEvent, hideKeyboard)
    // Has to be set before initData, so that the first request already asks for this service; 0
    // stands for no preference.
    this.doctors.filter.fuwu = this.args?.serviceType ?? 0
    this.departments.begin(fetchChoices('user/doctors/department-select'))
    this.region.start()
    this.loadHospitals()
    this.levels.begin(fetchChoices('veridaza/hospital/level'))
    this.positions.begin(fetchChoices('user/doctors/position-select'))
    this.doctors.initData()
  }

  setSearchText(text: string) {
    this.searchText = text
    this.notify()
  }

  /** What was typed but never searched for is dropped. */
  readonly leaveSearch = () => this.setSearchText(this.filter.name)

  readonly search = (text: string) => {
    this.searchText = text
    // It would cover what is found.
    this.openFilter = undefined
    this.change({ name: text })
    this.doctors.initData()
  }

  /** Answers whether the panel has done its duty. */
  chooseRegion(column: number, choice: Choice): boolean {
    const isSettled = this.region.choose(column, choice)
    const [proviceCode, cityCode, areaCode] = this.region.codes
    // Written even while the region is unsettled, so a search made half-way asks for the province
    // alone, with '' for city and area.
    this.change({ proviceCode, cityCode, areaCode })
    if (!isSettled) return false
    this.headings.region = this.region.name
    this.loadHospitals()
    this.doctors.initData()
    return true
  }

  chooseHospital({ id, title }: Choice) {
    // The row without an id lifts the filter, so the heading goes back to its plain word instead
    // of showing 全部.
    this.headings.hospital = id ? title : '医院'
    this.change({ hospital: id })
    this.doctors.initData()
  }

  chooseDepartment({ id, title }: Choice) {
    this.headings.department = id ? title : '科室'
    this.change({ department: id })
    this.doctors.initData()
  }

  /** Changes what the next load asks for. */
  change(filter: Partial<DoctorFilter>) {
    Object.assign(this.doctors.filter, filter)
    this.notify()
  }

  resetMore() {
    // Region, hospital, department and name stay as they are, and nothing is loaded until the
    // panel is confirmed.
    this.change({ dengji: '', position: '', fuwu: 0, jiezhen: '' })
  }

  /** Those of the chosen region. */
  private loadHospitals() {
    const [pro_id, city_id, area_id] = this.region.codes
    // Spreading '' adds nothing, so the codes ['310000', '', ''] become { pro_id: '310000' }, and
    // before a region is chosen the query is {}.
    const query = { ...(pro_id && { pro_id }), ...(city_id && { city_id }), ...(area_id && { area_id }) }
    this.hospitals.begin(fetchChoices('veridaza/hospital', query))
  }
}
