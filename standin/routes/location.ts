import type { Context } from 'hono'

/** The map service that names the region around a place. Every place lies in Beijing. */
export function locationService(context: Context): Response {
  const { coordtype, location = '' } = context.req.query()
  if (coordtype !== 'wgs84ll' || !/^-?[\d.]+,-?[\d.]+$/.test(location)) {
    return context.json({ status: 2, message: '参数错误' })
  }
  const addressComponent = {
    province: '北京市',
    city: '北京市',
    district: '朝阳区',
    street: '建国路',
    street_number: '89号',
    adcode: '110105',
  }
  return context.json({ status: 0, result: { addressComponent } })
}
