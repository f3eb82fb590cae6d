import { openPage } from '../app/navigation/navigator'
import { whileLoading } from '../ui/overlays/loading'
import { deviceManager } from './DeviceManager'
import type { DevicePermission } from './DevicePermission'
import { TrainerConnectPage } from './pages'
import { loadDevicePermission } from './synchroniseTrainer'

/** Lets the user connect a trainer where there is none, and answers whether there is one now. */
export async function ensureTrainerConnected(): Promise<boolean> {
  if (!deviceManager.bleDeviceOfType()) await openPage(TrainerConnectPage)
  return deviceManager.bleDeviceOfType()
}

/** What the connected trainer may be used for. Where the back end hasn't said so yet, it's asked now. */
export async function trainerPermission(): Promise<DevicePermission | null | undefined> {
  const { tovu } = deviceManager.connections
  if (tovu.permission === undefined && tovu.link) await whileLoading(loadDevicePermission(tovu.link, 'tovu'))
  return tovu.permission
}
