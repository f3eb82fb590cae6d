import { apiGet, recordsOf } from '../../api'
import { InhalerDevice } from './InhalerDevice'

/** The inhalers that this person may be offered, with this medicine if one is named: the first 50. */
export async function fetchInhalers(patientId: number, signal: AbortSignal, medicine = '') {
  const query = { page: 1, per_page: 50, jzrid: patientId, search_key: medicine }
  const reply = await apiGet('partner/medicine/apparatus/list', query, { signal })
  reply.orThrow('获取数据失败')
  return recordsOf(reply, InhalerDevice)
}
