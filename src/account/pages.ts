import { definePage } from '../navigation/Page'

/** Tells the user of a blocked account so. */
export const BannedAccountPage = definePage('BannedAccountPage', () => import('./login/BannedAccountPage'))

/** What a user has just registered with, and so can log in with. */
export interface NewAccount {
  phone: string
  password: string
}

/** Makes an account; with a WeChat account's `unionid` it binds a phone to that one instead. */
export const RegisterPage = definePage<{ unionid: string }, NewAccount>(
  'RegisterPage',
  () => import('./register/RegisterPage'),
)

/** Binds a phone to a WeChat account, which makes an account of the app where the phone has none. */
export const WeChatBindPage = definePage<{ unionid: string }>(
  'WeChatBindPage',
  () => import('./register/WeChatBindPage'),
)

export interface ForgetPasswordArgs {
  phone?: string
  /** False: the given phone is used, and shown masked. */
  canInputPhone?: boolean
  /** Lies over the login page and goes back to it. */
  fromLogin?: boolean
  fromSetting?: boolean
}

/** Sets a new password for a phone that an SMS code proves. */
export const ForgetPasswordPage = definePage<ForgetPasswordArgs | undefined>(
  'ForgetPasswordPage',
  () => import('./password/ForgetPasswordPage'),
)

/** Changes the password of the logged-in user, who knows the old one. */
export const ResetPasswordPage = definePage('ResetPasswordPage', () => import('./password/ResetPasswordPage'))

/** Asks a new user for a picture before the home shell opens. */
export const FirstSettingPage = definePage('FirstSettingPage', () => import('./onboarding/FirstSettingPage'))

/** Asks a new user what interests them. */
export const FollowTagsSelectPage = definePage(
  'FollowTagsSelectPage',
  () => import('./onboarding/FollowTagsSelectPage'),
)

/** Applies for the cancellation of the account with this phone number. */
export const AccountCancelPage = definePage<{ account: string }>(
  'AccountCancelPage',
  () => import('./cancel/AccountCancelPage'),
)
