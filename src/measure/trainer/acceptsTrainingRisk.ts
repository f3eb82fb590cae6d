import { apiPost } from '../../api'
import { currentPatient, patients } from '../../session/patients'
import { SendingOnce } from '../../ui/overlays/SendingOnce'
import { showToast } from '../../ui/overlays/toast'
import { acceptsRisk } from './acceptsRisk'

/** What a person agrees to once, with the type that the back end has for it. The games have a notice of their own. */
const trainings = {
  treaty_tree: { type: 1, appType: 1 },
  treaty_skill: { type: 2, appType: 9 },
  treaty_birds: { type: 3, appType: 1 },
}

/** Answers whether whoever is measured has agreed to the risks of this training, and asks them the first time. */
export async function acceptsTrainingRisk(
  id: number,
  training: keyof typeof trainings,
  signal: AbortSignal,
): Promise<boolean> {
  if (currentPatient()?.[training] === 1) return true
  const { type, appType } = trainings[training]
  const sending = new SendingOnce()
  const agree = async () => {
    const reply = await sending.send({ id, type }, (consent) =>
      apiPost('veridaza/contact/traintreatysave', consent),
    )
    if (reply.ok) patients.amend(id, { [training]: 1 })
    else showToast(reply.refusal)
    return reply.ok
  }
  return acceptsRisk({ clause: '训练风险提示', appType, agreeText: '我已知晓并同意', agree, signal })
}
