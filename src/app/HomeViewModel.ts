import { apiGet, asObject } from '../api'
import { BaseModel } from '../ui/BaseModel'

/** What every page may ask about the logged-in user, beside the user record itself. */
export class HomeViewModel extends BaseModel {
  /** The user's own names for devices, by serial number. */
  deviceAliases: ReadonlyMap<string, string> = new Map()
  /** Limits outside which a breath counts as abnormal: "mip", "mep", "fvc_fivc", "pef_pif", "rate". */
  breathAbnormal?: Readonly<Record<string, unknown>>
  private loads = 0

  async load() {
    const load = ++this.loads
    const [aliases, abnormal] = await Promise.all([apiGet('breath/device/alias'), apiGet('breath/abnormal')])
    // A logout or another login since then makes these answers somebody else's.
    if (load !== this.loads) return
    if (aliases.ok && Array.isArray(aliases.data))
      this.deviceAliases = new Map(aliases.data.flatMap(aliasEntry))
    if (abnormal.ok) this.breathAbnormal = asObject(abnormal.data)
    this.notify()
  }

  clear() {
    this.loads++
    this.deviceAliases = new Map()
    this.breathAbnormal = undefined
    this.notify()
  }
}

function aliasEntry(item: unknown): [string, string][] {
  const { sn, alias } = asObject(item) ?? {}
  return typeof sn === 'string' && typeof alias === 'string' ? [[sn, alias]] : []
}

export const homeState = new HomeViewModel()
