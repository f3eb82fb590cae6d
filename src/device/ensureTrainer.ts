import { openPage } from '../app/navigation/navigator'
import { BaseModel } from '../ui/BaseModel'
import { whileLoading } from '../ui/overlays/loading'
import { deviceManager } from './DeviceManager'
import type { DevicePermission } from './DevicePermission'
import { TrainerConnectPage } from './pages'

/** Lets the user connect a trainer where there is none, and answers whether there is one now. */
export async function ensureTrainerConnected(): Promise<boolean> {
  if (!deviceManager.bleDeviceOfType()) await openPage(TrainerConnectPage)
  return deviceManager.bleDeviceOfType()
}

const PERMISSION_COMES_WITHIN = 5000

/** What the connected trainer may be used for. One that has just connected is followed by its permission. */
export async function trainerPermission(): Promise<DevicePermission | null | undefined> {
  const { tovu } = deviceManager.connections
  if (tovu.permission !== undefined) return tovu.permission
  const wait = new BaseModel()
  wait.follow(deviceManager, () => tovu.permission !== undefined && wait.dispose())
  wait.after(PERMISSION_COMES_WITHIN, () => wait.dispose())
  await whileLoading(new Promise<void>((resolve) => wait.own(resolve)))
  return tovu.permission
}
