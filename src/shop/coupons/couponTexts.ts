import { asObject } from '../../api'
import { toNumber, toText } from '../../api/read'
import { dateOf } from '../../platform/dates'
import type { UserCoupon } from './UserCoupon'

interface CouponTexts {
  /** What it's worth; empty where the tiers tell. */
  figure: string
  /** Its kind. */
  label: string
  /** "满100减10", one for each amount from which it's worth more. */
  tiers: string[]
  /** What it can be used for. */
  scope: string
  /** Its conditions. */
  intro: string
  /** From when to when. */
  validity: string
}

const scopes: Record<number, string> = { 1: '通用', 2: '仅商城', 3: '仅问诊', 4: '快速问诊' }

/** Whether it pays for consultations only. */
export const isForConsultations = ({ couponFind }: UserCoupon) =>
  couponFind?.scope === 3 || couponFind?.scope === 4

const known = (value: unknown) => (value == null ? '' : toText(value))

/** What a coupon says of itself. */
export function couponTexts({ couponFind = {} }: UserCoupon): CouponTexts {
  const { type, scope, publish_up = '', publish_down = '', field_params = {} } = couponFind
  const rule = asObject(field_params.rule) ?? {}
  return {
    figure: '',
    label: '满减券',
    tiers: [],
    ...worth(type, field_params, rule),
    scope: (typeof scope === 'number' && scopes[scope]) || '未配置适用范围',
    intro: known(field_params.intro),
    validity: `${dateOf(publish_up)}至${dateOf(publish_down)}`,
  }
}

function worth(
  type = '',
  { discount, value }: Record<string, unknown>,
  rule: Record<string, unknown>,
): Partial<CouponTexts> {
  switch (type) {
    case 'discount': {
      const rate = toNumber(discount)
      return { figure: rate === undefined ? '' : `${rate / 10}折`, label: '折扣券' }
    }
    case 'cash':
      return { figure: known(value), label: '现金券' }
    case 'minus':
      return { tiers: tiersOf(rule) }
    case 'perminus':
      return { figure: known(rule.minus), label: `满${known(rule.per)}可用` }
    default:
      return {}
  }
}

const tiersOf = (rule: Record<string, unknown>) =>
  Object.keys(rule).flatMap((_, at) => {
    const tier = asObject(rule[`rule${at}`])
    return tier ? [`满${known(tier.total)}减${known(tier.discount)}`] : []
  })
