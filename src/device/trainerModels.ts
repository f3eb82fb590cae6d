import { homeState } from '../session/HomeViewModel'

/** The two shapes in which trainers are built. */
export type TrainerShape = 'desk' | 'hand'

interface TrainerModel {
  readonly prefix: string
  readonly name: string
  readonly shape: TrainerShape
  /** Where the settings page names it in another way. */
  readonly settingsName?: string
  /** The page of the connected trainer doesn't know this model. */
  readonly unknownWhenConnected?: boolean
}

const OTHER = 'Zefo呼吸训练仪'

/** The first one whose prefix fits the device's name. */
const models: readonly TrainerModel[] = [
  { prefix: 'NE01', name: 'Ombrix呼吸训练仪 一代', shape: 'desk' },
  { prefix: 'JH01', name: '振动排痰仪', shape: 'desk', unknownWhenConnected: true },
  { prefix: 'NE03', name: 'Ombrix呼吸训练仪 二代', shape: 'desk' },
  { prefix: 'NE05', name: 'Ombrix呼吸训练仪 三代', shape: 'desk' },
  { prefix: 'WD', name: 'WD呼吸训练仪', shape: 'hand' },
  { prefix: 'WC', name: 'WC呼吸训练仪', shape: 'hand' },
  { prefix: 'RC', name: '便携式肺功能仪', shape: 'hand', settingsName: 'RC呼吸训练仪' },
  { prefix: 'RD', name: '便携式肺功能仪', shape: 'hand', settingsName: 'RD呼吸训练仪' },
  { prefix: 'RA', name: '便携式肺功能仪', shape: 'hand', settingsName: OTHER },
  { prefix: 'RE', name: '便携式肺功能仪', shape: 'hand', settingsName: OTHER },
  { prefix: 'WB', name: 'WB呼吸训练仪', shape: 'hand' },
]

type TrainerPlace = 'search' | 'connected' | 'settings'

interface ShownTrainer {
  /** The user's own name for it, or else its model's. */
  readonly name: string
  readonly shape: TrainerShape
}

/** How a trainer is called and shown. The user's names are in `homeState`, which the page should follow. */
export function shownTrainer(deviceName: string, place: TrainerPlace): ShownTrainer {
  const known = knownModel(deviceName, place)
  return { ...known, name: homeState.deviceAliases.get(deviceName) ?? known.name }
}

function knownModel(deviceName: string, place: TrainerPlace): ShownTrainer {
  const model = models.find(({ prefix }) => deviceName.startsWith(prefix))
  if (place === 'connected' && (!model || model.unknownWhenConnected)) return { name: OTHER, shape: 'desk' }
  const shape = /^N[EG]/.test(deviceName) ? 'desk' : (model?.shape ?? 'hand')
  return { name: (place === 'settings' && model?.settingsName) || (model?.name ?? OTHER), shape }
}

/** Whether the page offers to bring the trainer into a Wi-Fi network. */
export function hasWifi(deviceName: string, place: 'connected' | 'settings'): boolean {
  return /^N[EG]/.test(deviceName) || (place === 'connected' && deviceName.startsWith('JH'))
}
