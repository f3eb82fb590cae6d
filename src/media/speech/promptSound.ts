import { readStoredBool, writeStoredBool } from '../../platform/stored'

/** Whether measurements speak and games sound. The page that speaks asks first; the speaker speaks whatever it gets. */
export const isDevicePromptSoundOn = () => readStoredBool('DevicePromptSound', true)

export const setDevicePromptSound = (on: boolean) => writeStoredBool('DevicePromptSound', on)
