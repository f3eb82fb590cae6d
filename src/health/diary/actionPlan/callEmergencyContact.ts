import { currentPatient } from '../../../session/patients'
import { showToast } from '../../../ui/overlays/toast'

/** Opens the phone's dialler, if the browser knows one: nobody tells the app, so the number must stand beside the button. */
export function callEmergencyContact() {
  const digits = (currentPatient()?.emergency_contact ?? '').replace(/[^\d+]/g, '').replace(/(?!^)\+/g, '')
  if (/\d/.test(digits)) location.href = `tel:${digits}`
  else showToast('请先添加联系人')
}
