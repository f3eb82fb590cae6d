import type { Api } from '../../api'
import { personOf } from '../../health/reports'
import { ok } from '../../reply'

/** What the pulse and the blood oxygen of an exercising patient should be. Only those who rehabilitate have a doctor's word. */
export function exerciseRoutes(api: Api): void {
  api.get('partner/prescribe-health/plan-bound-data', ({ data }) =>
    ok(personOf(api.state, data.jzrid)?.inProject ? limits : []),
  )
}

const limits = [
  { field: 'bOxygen', min: '90', max: '100' },
  { field: 'bRate', min: '70', max: '130' },
]
