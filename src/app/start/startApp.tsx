import { createRoot } from 'react-dom/client'
import { config } from '../../platform/config'
import { keepAppOffline } from '../../platform/offline/appUpdate'
import { LayerHost } from '../../ui/layers/LayerHost'
import { loadTexts } from '../../ui/texts'
import '../../ui/theme.css'
import { openPage, startNavigation } from '../navigation/navigator'
import { SplashPage } from '../pages'
import { reactToApi } from './apiReactions'
import { reportUncaughtErrors } from './crashReports'

export async function startApp() {
  reportUncaughtErrors()
  fixDesignHeight()
  await loadTexts()
  reactToApi()
  startNavigation()
  openPage(SplashPage)
  createRoot(document.getElementById('app')!).render(<LayerHost />)
  keepAppOffline()
  if (config.simulatedDevices) showSimulator()
}

/** The design is 1624 units high. Fixed at start: the keyboard must not shrink the page. */
function fixDesignHeight() {
  document.documentElement.style.setProperty('--dh', `${window.innerHeight / 1624}px`)
}

/** The controls of the simulated devices stand beside the app, in a root of their own. */
async function showSimulator() {
  const { SimulatorPanel } = await import('../../device/simulated/SimulatorPanel')
  const place = document.body.appendChild(document.createElement('aside'))
  createRoot(place).render(<SimulatorPanel />)
}
