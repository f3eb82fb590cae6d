import { readStoredBool, writeStoredBool } from '../platform/stored'

/** Whether the user has agreed to the privacy terms. Before that nothing is told about the device or its use. */
export const hasConsent = () => readStoredBool('loginAgree')

export const recordConsent = (agreed: boolean) => writeStoredBool('loginAgree', agreed)
