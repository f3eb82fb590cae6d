import { ensureTrainerConnected, mayUseTrainer } from '../../../device'
import { openPage } from '../../../navigation/navigator'
import { PageModel } from '../../../navigation/Page'
import { ensurePatient } from '../../../session/patients'
import { checkHaveCacheAndShowDialog } from '../../../store'
import { showToast } from '../../../ui/overlays/toast'
import { InhalerAssessmentScreen } from '../../pages'
import type { InhalerDevice } from '../InhalerDevice'

export class InhalerChecklistModel extends PageModel<{ inhalers: readonly InhalerDevice[] }> {
  begin() {
    return this.once(async () => {
      const patient = await ensurePatient()
      if (!patient || (await checkHaveCacheAndShowDialog(patient.id, ['CacheTypeMedicneTraining']))) return
      if (!(await ensureTrainerConnected({ goesOn: false }))) return
      const refuse = () => showToast('当前设备不支持评估,请更换设备')
      if (await mayUseTrainer('medicine_test', refuse)) await openPage(InhalerAssessmentScreen, this.args)
    })
  }
}
