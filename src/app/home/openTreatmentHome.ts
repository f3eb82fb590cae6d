import { HomePage } from '../../navigation/appPages'
import { type OpenOptions, openPage } from '../../navigation/navigator'
import { writeStoredBool } from '../../platform/stored'

/** The home shell, from now on for a patient under treatment. */
export function openTreatmentHome(options: OpenOptions) {
  writeStoredBool('TreatMode', true)
  return openPage(HomePage, { tab: 0 }, options)
}
