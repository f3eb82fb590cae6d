import { emptyUserInfo, type UserInfo } from '../../session/records/UserInfo'
import type { TribeQuestion } from '../content/TribeQuestion'

const HIDDEN_NAME = '匿名提问'

/** Stands wherever others would see who has asked anonymously. */
export const hiddenAsker: UserInfo = { ...emptyUserInfo(), nickname: HIDDEN_NAME }

/** Nobody learns who asks anonymously, but for the asker. */
export const isAskerHidden = ({ anonymous, user_id }: TribeQuestion, viewerId: number): boolean =>
  anonymous === 1 && user_id !== viewerId

/** Who stands above a question. */
export function shownAsker(question: TribeQuestion, viewerId: number): { user: UserInfo; name: string } {
  if (isAskerHidden(question, viewerId)) return { user: emptyUserInfo(), name: HIDDEN_NAME }
  const { user = emptyUserInfo() } = question
  return { user, name: user.nickname ?? '' }
}

/** What a question says of its asker. */
export function askerDetails(question: TribeQuestion, viewerId: number): string {
  const { sex, age, user } = question
  const name = isAskerHidden(question, viewerId) ? '匿名' : user?.nickname
  return [name, sex === 1 ? '男' : '女', age !== undefined && `${age}岁`].filter(Boolean).join(' ')
}
