/*
 * Lets users search for doctors and fills the lists they filter by. All routes here are open, and
 * none asks for the user. Regions are compared by how their ids begin, through regionPrefix, which
 * both the hospital list and fits use, though the two requests name their region fields
 * differently.
 */
import type { Api } from '../../api'
import { commentsOn } from '../../care/comments'
import {
  departments,
  doctorBy,
  doctorRecord,
  doctors,
  hospitals,
  levels,
  positions,
} from '../../care/doctors'
import { type Fields, text } from '../../fields'
import { fail, ok, paged } from '../../reply'

/** The app reads these lists in one place or the other. */
const all = (list: readonly unknown[]) => ok({ list, data: list })

/** Finding a doctor: who can be consulted, and by what they are told apart. */
export function doctorRoutes({ open, state }: Api): void {
  open.get('user/doctors/select', ({ data }) =>
    all(doctors.filter((one) => fits(one, data)).map(doctorRecord)),
  )
  open.get('user/doctors/info', ({ data }) => {
    const doctor = doctorBy(data.uid)
    return doctor ? ok(doctorRecord(doctor)) : fail('医生不存在')
  })
  open.get('user/doctors/department-select', () => all(departments))
  open.get('user/doctors/position-select', () => all(positions))
  open.get('veridaza/hospital/level', () => all(levels))
  // A region left out altogether makes the prefix empty, which fits all hospitals.
  open.get('veridaza/hospital', ({ data }) =>
    all(
      hospitals.filter(({ area }) => area.startsWith(regionPrefix(data.pro_id, data.city_id, data.area_id))),
    ),
  )
  open.get('veridaza/inquiry/comment', ({ data }) => paged(commentsOn(state, data.doctor_id), data))
}

/** How the ids of all districts in a region begin. */
function regionPrefix(province: unknown, city: unknown, area: unknown): string {
  // The narrowest region given wins. A city such as '330100' is cut to '3301' and a province
  // '330000' to '33', since the zeros at the end would match no district.
  return text(area) || text(city).slice(0, 4) || text(province).slice(0, 2)
}

function fits(doctor: (typeof doctors)[number], filter: Fields): boolean {
  const { hospital, department, position, name } = doctor
  // A filter that is missing or empty lets all doctors through; otherwise the id must be equal as
  // text.
  const isChosen = (key: string, id: number) => !filter[key] || text(filter[key]) === String(id)
  // All conditions must hold together. For fuwu, '1' asks for doctors who answer by text and '2'
  // by phone; other values ask for neither. The word may be in the doctor's name, the hospital's
  // or the department's, and the spaces between them keep it from matching across two.
  return (
    hospital.area.startsWith(regionPrefix(filter.proviceCode, filter.cityCode, filter.areaCode)) &&
    isChosen('hospital', hospital.id) &&
    isChosen('department', department.id) &&
    isChosen('position', position.id) &&
    isChosen('dengji', hospital.level) &&
    (text(filter.fuwu) !== '1' || doctor.byText) &&
    (text(filter.fuwu) !== '2' || doctor.byPhone) &&
    (text(filter.jiezhen) !== '1' || doctor.isOpen) &&
    `${name} ${hospital.name} ${department.title}`.includes(text(filter.name).trim())
  )
}
