import { definePage } from '../navigation/Page'

/**
 * Finds and connects a breathing trainer. Any page that needs one opens it and asks `deviceManager.bleDeviceOfType()`
 * when it has closed.
 */
export const TrainerConnectPage = definePage(
  'TrainerConnectPage',
  () => import('./connect/TrainerConnectPage'),
)

/** All devices on three cards: trainer, oximeter, blood-pressure meter. */
export const DeviceBindPage = definePage('DeviceBindPage', () => import('./connect/DeviceBindPage'))

/** The connected trainer: its name, its updates, its Wi-Fi. */
export const MyDevicesPage = definePage('MyDevicesPage', () => import('./mine/MyDevicesPage'))

/** What can be changed about the connected trainer. */
export const DeviceSettingsPage = definePage('DeviceSettingsPage', () => import('./mine/DeviceSettingsPage'))

/** Gives the connected trainer a name of the user's own. */
export const DeviceAliasPage = definePage('DeviceAliasPage', () => import('./mine/DeviceAliasPage'))

/** A firmware that the update service offers. */
export interface Firmware {
  readonly url: string
  /** Numbers with dots between them. */
  readonly version: string
  readonly md5: string
}

export const FirmwareUpdatePage = definePage<Firmware>(
  'FirmwareUpdatePage',
  () => import('./firmware/FirmwareUpdatePage'),
)

/** Brings the connected trainer into a Wi-Fi network. */
export const WifiSetupPage = definePage('WifiSetupPage', () => import('./wifi/WifiSetupPage'))

/** Waits until the trainer has joined the network. */
export const WifiProvisionPage = definePage<{ ssid: string; password: string }>(
  'WifiProvisionPage',
  () => import('./wifi/WifiProvisionPage'),
)
