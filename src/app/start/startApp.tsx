import { createRoot } from 'react-dom/client'
import { keepAppOffline } from '../../platform/offline/appUpdate'
import { painted } from '../../platform/painted'
import { LayerHost } from '../../ui/layers/LayerHost'
import { chooseTexts } from '../../ui/texts'
import '../../ui/theme.css'
import { prepareDictionary } from '../../ui/words'
import { noteStartAddress } from '../links/startAddress'
import { startNavigation } from '../navigation/navigator'
import { followOtherWindows } from '../session'
import { reactToApi } from './apiReactions'
import { enforceContentPolicy } from './contentPolicy'
import { reportUncaughtErrors } from './crashReports'
import { openFirstPage } from './openFirstPage'

export async function startApp() {
  // The development server injects scripts and styles itself.
  if (import.meta.env.PROD) enforceContentPolicy()
  reportUncaughtErrors()
  chooseTexts()
  followOtherWindows()
  // Left out of the released build, code and all.
  if (import.meta.env.VITE_SIMULATED_DEVICES === '1') await showSimulator()
  reactToApi()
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
