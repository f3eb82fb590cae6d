/*
 * Renders the action plan's medicines zone by zone, as bare blocks without a card around them, so
 * the caller supplies the frame. `zones` gives the order and the key of each medicine list, the
 * plan gives the medicines, and `doses` holds which zones are open. The arrow button only reports
 * the tap to `doses`; nothing is kept in the component.
 */
import { ChevronDown } from 'lucide-react'
import { useModel } from '../../../ui/useModel'
import type { ActionPlan } from '../actionPlan/actionPlanRecords'
import type { Doses } from './Doses'
import { MedicationCard } from './MedicationCard'
import { ZoneHeader } from './ZoneHeader'
import styles from './ZoneHeader.module.css'
import { zones } from './zones'

interface PlanMedicationsProps {
  plan: ActionPlan
  doses: Doses
}

/** The medicines of the day's action plan, in zones that open and close. */
export function PlanMedications({ plan, doses }: PlanMedicationsProps) {
  const { openZones } = useModel(doses)
  return (
    <>
      {zones.map((info) => {
        const { zone, title, medications } = info
        // More than one zone can be open at once, or none: `openZones` is a list, and a zone
        // missing from it shows just its header.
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
    </>
  )
}
