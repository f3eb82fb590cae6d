import { apiGet, recordsOf } from '../../api'
import { DoctorProfile } from '../../session/records/DoctorProfile'
import { PagedListModel } from '../../ui/lists/PagedListModel'

/** What the user looks for, under the back end's own names. Empty is all the same to them. */
export interface DoctorFilter {
  hospital: string
  department: string
  proviceCode: string
  cityCode: string
  areaCode: string
  /** The hospital's level. */
  dengji: string
  /** The doctor's title. */
  position: string
  /** 1 by text and pictures, 2 by telephone. */
  fuwu: number
  /** "1" for who sees patients now. */
  jiezhen: string
  name: string
}

/** The doctors that a filter lets through. They come all at once. */
export class DoctorListQuery extends PagedListModel<DoctorProfile> {
  filter: DoctorFilter = {
    hospital: '',
    department: '',
    proviceCode: '',
    cityCode: '',
    areaCode: '',
    dengji: '',
    position: '',
    fuwu: 0,
    jiezhen: '',
    name: '',
  }

  protected async loadPage() {
    const query = { ...this.filter, fuwu: String(this.filter.fuwu) }
    const result = await apiGet('user/doctors/select', query, { signal: this.signal })
    return { items: recordsOf(result, DoctorProfile), complete: true }
  }
}
