import { askConsent, type ConsentOptions } from '../../media/html'

/** The number of this app among those that share the clauses. */
const APP_TYPE = 9

/**
 * Shows what somebody has to know before a training or therapy, and waits for their consent. Answers false when they refuse:
 * then the page that asked closes. Without a text there is nothing to consent to.
 */
export async function acceptsRisk(
  notice: Pick<ConsentOptions, 'clause' | 'agreeText' | 'agree' | 'signal'>,
): Promise<boolean> {
  const agreed = await askConsent({ ...notice, title: '风险提示', appType: APP_TYPE, refuseText: '拒绝' })
  return agreed !== false
}
