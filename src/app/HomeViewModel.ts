import { apiGet, asObject, type JsonObject } from '../api'
import { log } from '../platform/log'
import { BaseModel } from '../ui/BaseModel'
import { AbnormalBreathLimits, FightingValueConfig, TrainingSkillRecord } from './gameProfile'

/** What every page may ask about the logged-in user, beside the user record itself. */
export class HomeViewModel extends BaseModel {
  /** The user's own names for devices, by serial number. */
  deviceAliases: ReadonlyMap<string, string> = new Map()
  breathLimits?: AbnormalBreathLimits
  /** The games' profile of the person measured. */
  skillRecord?: TrainingSkillRecord
  fightingConfig?: FightingValueConfig
  birdReportId = 0
  private loads = 0
  private profileLoads = 0

  async load() {
    const load = ++this.loads
    const [aliases, abnormal] = await Promise.all([apiGet('breath/device/alias'), apiGet('breath/abnormal')])
    // A logout or another login since then makes these answers somebody else's.
    if (load !== this.loads) return
    if (aliases.ok && Array.isArray(aliases.data))
      this.deviceAliases = new Map(aliases.data.flatMap(aliasEntry))
    if (abnormal.ok) this.breathLimits = AbnormalBreathLimits.fromJson(asObject(abnormal.data) ?? {})
    this.notify()
  }

  setDeviceAlias(deviceName: string, alias: string) {
    this.deviceAliases = new Map(this.deviceAliases).set(deviceName, alias)
    this.notify()
  }

  /** What can't be loaded or read leaves the earlier profile in place. */
  async loadGameProfile(personId: number) {
    const load = ++this.profileLoads
    const detail = await apiGet('game/swordsman/user-detail', { member_id: personId, game_id: 1 })
    if (load !== this.profileLoads) return
    if (detail.ok) this.readGameProfile(asObject(detail.data) ?? {})

    const report = await apiGet('game/bird/reportid', { jzrid: personId })
    if (load === this.profileLoads && report.ok) this.birdReportId = Number(report.data ?? 0)
  }

  private readGameProfile(data: JsonObject) {
    try {
      const skillRecord = TrainingSkillRecord.fromJson(data.profile ?? {})
      this.fightingConfig = FightingValueConfig.fromJson(data)
      this.skillRecord = skillRecord
      this.notify()
    } catch (error) {
      log('game profile is unreadable', error)
    }
  }

  clear() {
    this.loads++
    this.profileLoads++
    this.deviceAliases = new Map()
    this.breathLimits = undefined
    this.skillRecord = undefined
    this.fightingConfig = undefined
    this.birdReportId = 0
    this.notify()
  }
}

function aliasEntry(item: unknown): [string, string][] {
  const { sn, alias } = asObject(item) ?? {}
  return typeof sn === 'string' && typeof alias === 'string' ? [[sn, alias]] : []
}

export const homeState = new HomeViewModel()
