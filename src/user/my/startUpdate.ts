import { activateUpdate } from '../../platform/offline/appUpdate'
import { whileLoading } from '../../ui/overlays/loading'

/** Starts the app anew in its newer version, unless the user goes on with something else before that can run. */
export async function startUpdate() {
  await whileLoading(activateUpdate)
  location.reload()
}
