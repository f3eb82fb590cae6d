/*
 * Follows consultations that already exist: lists them by state, shows the message a doctor left,
 * and takes the patient's rating. Single ones are looked up through consultationOf with the user
 * and the order number. Sample consultations are added when the routes are set up, before the
 * first request. A rating needs state '4' and is given once, since the stars it stores are also
 * the sign that it was given.
 */
import { localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { consultationOf, consultationRecord, consultationsOf } from '../../care/consultations'
import { addSampleConsultations } from '../../care/sampleConsultations'
import { text, wholeNumber } from '../../fields'
import { fail, ok, paged } from '../../reply'

/** What becomes of a consultation after it was booked: its place in the lists, the doctor's message, the stars. */
export function consultationRoutes(api: Api): void {
  const { state } = api
  addSampleConsultations(state)

  api.get('veridaza/inquiry-order/orderlist', ({ data, user }) => {
    // Several states can be asked for at once, as in '1,2'; they are compared as text.
    const states = text(data.state).split(',')
    const orders = consultationsOf(state).filter((one) => one.user === user && states.includes(one.state))
    // Its readers know the paging figures by two names.
    const paging = { currentPage: wholeNumber(data.page, 1), prePageCount: 10 }
    return paged(
      orders.map((one) => consultationRecord(state, one)),
      data,
      paging,
    )
  })

  api.get('veridaza/phone/inquiry/leavemsg', ({ data, user }) => {
    const consultation = consultationOf(state, user, data.orderno)
    if (!consultation) return fail('订单不存在')
    const { message, doctor } = consultation
    // Without a message the order is still found, so the reply succeeds and carries no data.
    return ok(
      message && {
        content: message.content,
        images: message.images,
        create_time: localTime(message.time),
        doctorsname: doctor?.name,
      },
    )
  })

  // The ids start at 1, and the rating below subtracts that 1 again, so both depend on the order
  // of the remarks.
  api.get('veridaza/inquiry/hotwords', () =>
    ok({ list: remarks.map((content, at) => ({ id: String(at + 1), content })) }),
  )

  api.post('inquiry/comment', ({ data, user }) => {
    const consultation = consultationOf(state, user, data.order_no)
    // An order that isn't found ends here too, with the same answer.
    if (consultation?.state !== '4') return fail('问诊结束后才能评价')
    if (consultation.stars) return fail('您已评价过本次问诊')
    // The ids '1,3' pick the first and third remark. A number outside the list gives an empty
    // array, which flatMap drops.
    const chosen = text(data.why_wz)
      .split(',')
      .flatMap((id) => remarks[wholeNumber(id) - 1] ?? [])
    consultation.stars = wholeNumber(data.level_wz, 5)
    // Remarks come first, then the patient's own words; the filter keeps an empty text from
    // leaving a comma at the end.
    consultation.opinion = [...chosen, text(data.content)].filter(Boolean).join('，')
    return ok()
  })
}

const remarks = ['回复及时', '讲解清楚', '态度和蔼', '专业可靠', '耐心细致', '建议实用']
