import { definePage } from '../app/navigation/Page'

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
 * The logged-in user's picture and nickname, and the ways to their password and to the end of the account. Answers
 * true when something was saved. Without `returnAfterSave` saving closes the page beneath as well.
 */
export const AccountSettingsPage = definePage<{ returnAfterSave: boolean }, boolean>(
  'AccountSettingsPage',
  () => import('./settings/AccountSettingsPage'),
)

export const AboutPage = definePage('AboutPage', () => import('./about/AboutPage'))
