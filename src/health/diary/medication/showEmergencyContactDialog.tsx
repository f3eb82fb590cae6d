/*
 * Asks for an emergency contact's phone number in a dialog before an action plan is used. The
 * number lives in `doses`: typing writes it there, and confirming has `doses` save it.
 */
import { hideKeyboard } from '../../../platform/hideKeyboard'
import { LabeledInputField } from '../../../ui/controls/LabeledInputField'
import { showAppDialog } from '../../../ui/overlays/appDialog'
import { phrases } from '../../../ui/phrases'
import { useModel } from '../../../ui/useModel'
import type { Doses } from './Doses'
import styles from './medication.module.css'

const message = '使用行动计划时请添加紧急联系人'

export const showEmergencyContactDialog = (doses: Doses) =>
  showAppDialog({
    message,
    content: <EmergencyContact doses={doses} />,
    showClose: true,
    buttonMode: 1,
    confirmText: '确认使用',
    // The dialog is handed over, so closing it is left to `saveEmergencyContact`.
    onConfirm: (dialog) => doses.saveEmergencyContact(dialog),
  })

function EmergencyContact({ doses }: { doses: Doses }) {
  const { emergencyNumber } = useModel(doses)
  return (
    <form
      className={styles.contact}
      onSubmit={(event) => {
        // Submitting with the keyboard's done key would otherwise reload the page. It only puts
        // the keyboard away; saving takes the confirm button.
        event.preventDefault()
        hideKeyboard()
      }}
    >
      <p>{phrases(message)}</p>
      <LabeledInputField
        hint="请输入手机号"
        inputMode="numeric"
        enterKeyHint="done"
        autoComplete="off"
        value={emergencyNumber}
        onChange={(number) => doses.setEmergencyNumber(number)}
      />
    </form>
  )
}
