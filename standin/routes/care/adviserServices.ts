/*
 * Answers what a user holds from advisers: the latest bill of a service, the use or end of one,
 * unread talks, and the pages of a doctor and of a tribe. Bills are looked up by user, adviser and
 * service keyword, and billRecord turns them into what the app reads. A bill of status 3 no longer
 * counts as standing. The pages opened with api.open also answer when nobody is signed in.
 */
import type { Api } from '../../api'
import { adviceOf, adviserBy, type ServiceKeyword, tribeBy, tribeRecord } from '../../care/advisers'
import {
  addSampleBills,
  type Bill,
  beginReading,
  billBy,
  billRecord,
  latestBill,
  leave,
  standingRecord,
} from '../../care/bills'
import { doctorBy, doctorRecord } from '../../care/doctors'
import { unreadIn } from '../../care/talks'
import { wholeNumber } from '../../fields'
import { fail, ok } from '../../reply'

/**
 * The keys are the session types by which servicesession is asked; other numbers find no keyword
 * and are refused.
 */
const keywords: Record<number, ServiceKeyword> = { 8: 'health_advice', 9: 'report_advice' }

/** What a user has bought from advisers, and the tribes that they lead. */
export function adviserServiceRoutes(api: Api): void {
  const { state } = api
  // Runs once while the routes are set up, so the state must already hold its first user.
  addSampleBills(state, state.users[0]!)

  // Having no bill isn't an error: the answer succeeds and its bill is undefined.
  const billAnswer = (bill?: Bill) => ok({ bill: bill && billRecord(state, bill) })

  api.get('csa/csaapp/servicesession', ({ data, user }) => {
    const keyword = keywords[wholeNumber(data.session_type)]
    return keyword ? billAnswer(latestBill(state, user, data.to_id, keyword)) : fail('会话类型错误')
  })

  api.post('csa/csaapp/saveservice', ({ data, user }) => {
    const bill = latestBill(state, user, data.doctor_id, 'report_advice')
    // No bill and a bill with nothing left are refused alike. The next check keeps one reading
    // open at a time: a bill with a talk has to finish it first.
    if (!bill?.amount) return fail('您没有报告解读服务次数')
    if (bill.talk) return fail('上一次报告解读还未结束')
    beginReading(state, bill)
    // The bill is turned into its record after the reading began, so the answer shows the new
    // standing.
    return billAnswer(bill)
  })

  api.post('csa/csaapp/outservice', ({ data, user }) => {
    const bill = billBy(state, data.service_id)
    // An unknown service id fails here too, as undefined is not the user. Past this line the bill
    // is the user's own and in status 1 or 2, the two that can be left.
    if (bill?.user !== user || (bill.status !== 1 && bill.status !== 2)) return fail('没有可以退出的服务')
    leave(state, bill, wholeNumber(data.is_out) === 1)
    return ok()
  })

  /** The kinds of talks; the app shows those of the two services. */
  api.get('csa/csaapp/unread', ({ user }) => {
    // Two numberings meet here: the app's session type and the kind of talk that is counted.
    // Readings are session 2 but talk 9, guidance is session 3 but talk 8.
    const row = (session_type: number, session_title: string, session_desc: string, talkType: number) => ({
      session_type,
      session_title,
      session_desc,
      session_num: unreadIn(state, user, talkType),
    })
    return ok({
      list: [
        row(1, '平台咨询', '产品使用、订单和售后', 4),
        row(2, '报告解读', '顾问为您解读肺功能报告', 9),
        row(3, '健康指导', '顾问为您提供日常健康指导', 8),
      ],
    })
  })

  api.get('thirdproduct/tribe-user/all-opened-list', ({ user }) => {
    // Both services get an entry even if the user has no standing bill, with an empty list then.
    const data = Object.values(keywords).map((keyword) => {
      const bills = adviceOf(state).bills.filter(
        (bill) => bill.user === user && bill.keyword === keyword && bill.status !== 3,
      )
      return { tribe_service: { keyword }, list: bills.map(standingRecord) }
    })
    return ok({ data })
  })

  api.open.get('user/doctors/doctordetail', ({ data }) => {
    const doctor = doctorBy(data.user_id)
    if (!doctor) return fail('医生不存在')
    const adviser = adviserBy(state, doctor.userId)
    // A doctor who isn't an adviser leaves this undefined, and the answer says null.
    const tribe = adviser && { id: adviser.tribeId, title: adviser.title, doctor_id: doctor.userId }
    return ok({ ...doctorRecord(doctor), tribe: tribe ?? null })
  })

  api.open.get('tribe/info', ({ data, user }) => {
    const adviser = tribeBy(state, data.id)
    if (!adviser) return fail('部落不存在')
    // Without a user, or without a bill for this service, the answer is null.
    const billFor = (keyword: ServiceKeyword) => {
      const bill = user && latestBill(state, user, adviser.doctor.userId, keyword)
      return bill ? billRecord(state, bill) : null
    }
    const bill = { health: billFor('health_advice'), report: billFor('report_advice') }
    return ok({ ...tribeRecord(adviser, user), bill })
  })
}
