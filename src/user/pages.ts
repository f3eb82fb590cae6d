import { definePage } from '../navigation/Page'
import type { AccountRecord, LegalName } from './settings/AccountRecord'

/** The list of the persons measured, where they are added, changed and chosen. */
export const AccountInfoPage = definePage('AccountInfoPage', () => import('./persons/AccountInfoPage'))

export interface PersonalInfoArgs {
  /** 0 for a new person. */
  patientId: number
  /** Whether an identity number is asked for: it is of those who take part in a rehabilitation project. */
  showIdCard?: boolean
}

/** The basic data of one person measured. Where nobody can be measured yet, open it with `patientId` 0. */
export const PersonalInfoPage = definePage<PersonalInfoArgs>(
  'PersonalInfoPage',
  () => import('./persons/PersonalInfoPage'),
)

/**
 * The logged-in user's picture and nickname, and the ways to their password and to the end of the account. It opens from
 * their name on the tab 我的. Answers true when something was saved. Without `returnAfterSave` saving closes the page beneath as well.
 */
export const AccountSettingsPage = definePage<{ returnAfterSave: boolean }, boolean>(
  'AccountSettingsPage',
  () => import('./settings/AccountSettingsPage'),
)

/** What the user tells others about themselves. Closes with the text once it's saved. */
export const PersonalIntroPage = definePage<{ record: AccountRecord }, string>(
  'PersonalIntroPage',
  () => import('./introduction/PersonalIntroPage'),
)

/** Registers the user's legal name, or shows it. Closes with what the account has of it from then on. */
export const RealNameAuthPage = definePage<{ record: AccountRecord }, LegalName>(
  'RealNameAuthPage',
  () => import('./realName/RealNameAuthPage'),
)

/** The back end's page from which friends are invited. */
export const InvitationPage = definePage('InvitationPage', () => import('./invite/InvitationPage'))

/** How to follow what the app publishes on WeChat. */
export const OfficialAccountPage = definePage(
  'OfficialAccountPage',
  () => import('./invite/OfficialAccountPage'),
)

/** Reads a QR code, by the camera or from a picture. Closes with its text, which is empty where a picture has none. */
export const ScanPage = definePage<undefined, string>('ScanPage', () => import('./scan/ScanPage'))

export const AboutPage = definePage('AboutPage', () => import('./about/AboutPage'))
