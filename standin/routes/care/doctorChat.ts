/*
 * Gives the app the chat of one consultation as stored, and finds the report behind a test that
 * was mentioned in a chat. Reading the chat has a side effect: it also marks the notes about that
 * consultation as read. New messages don't pass through here.
 */
import { localTime } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { aboutConsultation, consultationOf } from '../../care/consultations'
import { text } from '../../fields'
import { isTest } from '../../health/reports'
import { noteRead } from '../../messages'
import { fail, ok } from '../../reply'

/** What patient and doctor said to each other. They say it on the socket. */
export function doctorChatRoutes({ get, state }: Api): void {
  get('veridaza/inquiry/chat/record', ({ data, user }) => {
    const consultation = consultationOf(state, user, data.order_no)
    if (!consultation) return fail('未找到该问诊')
    // Comes after the check, as it needs the consultation to know which notes are meant.
    noteRead(user, aboutConsultation(consultation))
    const { orderNo, doctor, chat } = consultation
    const avatars = { user: user.profile.avatar, doctor: doctor?.avatar }
    const record = {
      chatid: orderNo,
      doctorsid: String(doctor?.userId),
      user_avatar: avatars.user,
      doctor_avatar: avatars.doctor,
    }
    // A message belongs to the user if its sender has the user's id, and otherwise gets the
    // doctor's avatar. Missing extras become null, because JSON would drop undefined keys.
    const chatlist = chat.map(({ id, from, kind, content, time, md5, attribute, opath }) => ({
      id,
      chatid: orderNo,
      nrtype: String(kind),
      nr: content,
      user_id: String(from),
      avatar: from === user.id ? avatars.user : avatars.doctor,
      servertime: localTime(time),
      md5: md5 ?? null,
      attribute: attribute ?? null,
      opath: opath ?? null,
    }))
    return ok({ chat: record, chatlist })
  })

  /** A chat knows a test by the group key of its two halves. */
  get('breath/test/report', ({ data }) => {
    // The first half found stands for the test; its id and person are enough to open the report.
    const half = state.reports.find((report) => isTest(report) && report.body.group_key === text(data.id))
    return half ? ok({ list: { id: half.id, jzrid: half.personId } }) : fail('暂无数据')
  })
}
