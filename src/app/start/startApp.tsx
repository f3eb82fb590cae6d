import { createRoot } from 'react-dom/client'
import { keepAppOffline } from '../../platform/offline/appUpdate'
import { painted } from '../../platform/painted'
import { chooseTexts } from '../../platform/texts'
import { LayerHost } from '../../ui/layers/LayerHost'
import '../../ui/theme.css'
import { setAppPages } from '../../navigation/appPages'
import { startNavigation } from '../../navigation/navigator'
import { noteStartAddress } from '../../navigation/startAddress'
import { followOtherWindows } from '../../session/session'
import { prepareDictionary } from '../../ui/words'
import { reactToApi } from './apiReactions'
import { enforceContentPolicy } from './contentPolicy'
import { reportUncaughtErrors } from './crashReports'
import { openFirstPage } from './openFirstPage'

/**
 * The start waits for nothing. The home shell comes with the first file (`main.tsx`), its first tab and all links with
 * the next two. What takes requests or can wait comes after `painted()`, most of it in `HomeModel`. The splash comes
 * first only where it has something to ask or to show.
 */
export async function startApp() {
  // The development server injects scripts and styles itself.
  if (import.meta.env.PROD) enforceContentPolicy()
  reportUncaughtErrors()
  chooseTexts()
  followOtherWindows()
  // Left out of the released build, code and all.
  if (import.meta.env.VITE_SIMULATED_DEVICES === '1') await showSimulator()
  reactToApi()
  placeAppPages()
  noteStartAddress()
  startNavigation()
  openFirstPage()
  createRoot(document.getElementById('app')!).render(<LayerHost />)
  await painted()
  prepareDictionary()
  keepAppOffline()
}

/** Simulated devices take the place of the phone's Bluetooth; their controls stand beside the app. */
async function showSimulator() {
  const { SimulatorPanel } = await import('../../device/simulated/SimulatorPanel')
  const place = document.body.appendChild(document.createElement('aside'))
  createRoot(place).render(<SimulatorPanel />)
}

function placeAppPages() {
  setAppPages({
    loginPage: () => import('../../account/login/LoginPage'),
    homePage: () => import('../home/HomePage'),
    messageCentrePage: () => import('../messages/MessageCentrePage'),
    openAdvert: async (target, onResult) => {
      const { navigateToPageWithShareType } = await import('../links')
      navigateToPageWithShareType(target, { onResult })
    },
  })
}
