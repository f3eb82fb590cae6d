import { expect, test } from 'vitest'
import { DoctorProfile } from '../../session/records/DoctorProfile'
import { doctorTitleLine } from './doctorTitleLine'
import { TribeInfo } from './TribeInfo'
import { TribeServiceItem } from './TribeServiceItem'

test('a tribe has its defaults, and numbers whether they come as texts or not', () => {
  const tribe = TribeInfo.fromJson({
    service_times: '91',
    tags: [{ id: '7', tribeTags: { name: '哮喘' } }, { id: 'x' }, { tag_id: 'odd' }],
    service: { report: '3', health: null },
    bill: { report: [] },
    user: '',
  })
  expect(tribe).toMatchObject({
    service_status: 2,
    service_times: 91,
    service_score: 0,
    popup_name: '',
    is_member: 0,
  })
  expect(tribe.tags.map(({ id }) => id)).toEqual([7, undefined])
  expect(tribe.service).toEqual({ report: 3, health: undefined })
  expect([tribe.welcome, tribe.doctor, tribe.user, tribe.bill?.report]).toEqual(Array(4).fill(undefined))
  expect(() => TribeInfo.fromJson({ service_times: 'many' })).toThrow('service_times')
})

test('a service is known by whichever key names it', () => {
  const item = TribeServiceItem.fromJson({ service_keyword: 'report_advice', price: '19.90', total_int: '5' })
  expect(item).toMatchObject({ keyword: 'report_advice', price: 19.9, total_int: 5 })
  expect(TribeServiceItem.toJson(item)).toMatchObject({ keyword: 'report_advice' })
})

const doctor = {
  renzheng: 1,
  categoryPosition: { title: '主任医师' },
  categoryDepartment: { title: '呼吸内科' },
  hospital_name: { name: '市立医院' },
}

test.each([
  [doctor, { bm: '主任医师 | 呼吸内科', yy: '市立医院' }],
  [
    { ...doctor, role_sub: 1 },
    { bm: '', yy: '' },
  ],
  [
    { ...doctor, renzheng: '3' },
    { bm: '', yy: '' },
  ],
  [
    { ...doctor, categoryDepartment: { title: ' ' } },
    { bm: '', yy: '' },
  ],
  [
    { ...doctor, hospital_name: '市立医院' },
    { bm: '', yy: '' },
  ],
])('the title of %j', (json, lines) => {
  expect(doctorTitleLine(DoctorProfile.fromJson(json))).toEqual(lines)
})
