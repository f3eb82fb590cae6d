/*
 * Draws a diary card with a block for each entry of `zones`: a header holding an arrow button and,
 * while the zone is open, the plan's medicines for it. Which zones are open is kept in `doses`,
 * not here. A tap on the arrow calls `doses.toggleZone`, and rendering reads `openZones` back
 * through useModel.
 */
import { ChevronDown } from 'lucide-react'
import { useModel } from '../../../ui/useModel'
import { DiaryCard } from '../DiaryCard'
import type { ActionPlan } from '../records'
import type { Doses } from './Doses'
import { MedicationCard } from './MedicationCard'
import { ZoneHeader } from './ZoneHeader'
import styles from './ZoneHeader.module.css'
import { zones } from './zones'

interface PlanMedicationCardProps {
  plan: ActionPlan
  doses: Doses
  /** Whether any medicine was recorded that day. */
  isRecorded: boolean
}

/** The medicines of the day's action plan, in zones that open and close. */
export function PlanMedicationCard({ plan, doses, isRecorded }: PlanMedicationCardProps) {
  const { openZones } = useModel(doses)
  return (
    <DiaryCard title="用药记录" recorded={isRecorded}>
      {zones.map((info) => {
        // `medications` is a key, not a list: for zone 2 it is 'foreboding_medications', which
        // picks the list out of `plan.drup_plan`.
        const { zone, title, medications } = info
        // Closing a zone unmounts its MedicationCards, so whatever must outlast that belongs in
        // `doses`.
        const isOpen = openZones.includes(zone)
        return (
          <div key={zone} className={styles.zone}>
            <ZoneHeader info={info}>
              <button
                type="button"
                className={styles.arrow}
                aria-label={title}
                aria-expanded={isOpen}
                onClick={() => doses.toggleZone(zone)}
              >
                <ChevronDown size={22} />
              </button>
            </ZoneHeader>
            {isOpen &&
              plan.drup_plan[medications].map((medication, at) => (
                <MedicationCard key={at} zone={zone} medication={medication} doses={doses} />
              ))}
          </div>
        )
      })}
    </DiaryCard>
  )
}
