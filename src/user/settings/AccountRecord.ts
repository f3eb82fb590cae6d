import { any, looseInteger, type RecordOf, record, textForm } from '../../api/read'

/** The user's own account, as its settings show it. */
export const AccountRecord = record({
  id: any.required(),
  username: textForm.or(''),
  name: textForm,
  nickname: textForm.or(''),
  /** 0: under review; 1: approved; anything else: rejected. */
  nickname_status: looseInteger.or(1),
  /** The nickname under review. */
  nickname_shenhe_text: textForm.or(''),
  isSetPassword: looseInteger,
  avatar: textForm.or(''),
  introduce: textForm.or(''),
  /** 1 once the legal name is registered. */
  renzheng: looseInteger,
  /** The number of the identity card. */
  idNum: textForm,
})
export type AccountRecord = RecordOf<typeof AccountRecord>

export type LegalName = Pick<AccountRecord, 'renzheng' | 'name' | 'idNum'>

/** The nickname that the user wishes for. While it's under review, others still see the earlier one. */
export const wishedNickname = ({ nickname, nickname_status, nickname_shenhe_text }: AccountRecord): string =>
  (nickname_status === 0 && nickname_shenhe_text) || nickname
