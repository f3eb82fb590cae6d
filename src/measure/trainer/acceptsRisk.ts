import { acceptsClause, type ConsentOptions } from '../../media/html'

type RiskNotice = Pick<ConsentOptions, 'clause' | 'agreeText' | 'agree' | 'signal'> & { appType?: number }

/**
 * Shows what somebody has to know before a training or therapy, and waits for their consent. Answers false when they refuse:
 * then the page that asked closes. Without a text there is nothing to consent to. The back end keeps each text for several
 * apps; 9 is the number of this one.
 */
export async function acceptsRisk({ appType = 9, ...notice }: RiskNotice): Promise<boolean> {
  const agreed = await acceptsClause({ ...notice, title: '风险提示', appType, refuseText: '拒绝' })
  return agreed !== false
}
