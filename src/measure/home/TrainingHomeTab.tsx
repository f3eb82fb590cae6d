/*
 * Draws the home page: a bar with the person measured, messages, account and upload, then the
 * banners, the trainer's connection and four tiles. Every tap goes to the model, which opens the
 * pages and loads the data. Several parts read the shared `patients` and `deviceManager` directly
 * and don't subscribe to them. They are redrawn from the root, whose model follows both once it
 * has started.
 */
import { Bell, ChevronDown, ClipboardList, CloudUpload, UsersRound, Waves, Wind } from 'lucide-react'
import type { ComponentType, ReactNode } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { deviceManager, shownTrainer } from '../../device'
import { tabModule } from '../../navigation/tabModule'
import { lookupText } from '../../platform/texts'
import { patients } from '../../session/patients'
import { isLoggedIn } from '../../session/session'
import { unreadMessages } from '../../session/unreadMessages'
import { breakable } from '../../ui/breakable'
import { CountBadge } from '../../ui/controls/CountBadge'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { Inhaler } from '../../ui/icons/Inhaler'
import { useModel } from '../../ui/useModel'
import { TrainingHomeModel } from './TrainingHomeModel'
import styles from './TrainingHomeTab.module.css'

function TrainingHomeTab({ model }: { model: TrainingHomeModel }) {
  useModel(model)
  return (
    <div className={styles.home}>
      <header className={styles.bar}>
        <PersonMeasured model={model} />
        <MessageBell model={model} />
        <button type="button" aria-label="账户信息" onClick={() => model.managePersons()}>
          <UsersRound />
        </button>
        <button type="button" aria-label="上传离线数据" onClick={() => model.uploadUnsent()}>
          <CloudUpload />
        </button>
      </header>
      <Banners model={model} />
      <TrainerLine model={model} />
      <div className={styles.tiles}>
        <Tile icon={Wind} tone="blue" text={lookupText('breathTest')} onClick={() => model.openTests()} />
        <Tile icon={ClipboardList} tone="green" text="康复处方" onClick={() => model.openPrescription()} />
        <Tile
          icon={Waves}
          tone="violet"
          text={lookupText('breathTrain')}
          onClick={() => model.openTraining()}
        />
        <Tile
          icon={Inhaler}
          tone="orange"
          text={breakable('吸入给药评估', /(?=评估)/)}
          onClick={() => model.openInhalerAssessment()}
        />
      </div>
    </div>
  )
}

function MessageBell({ model }: { model: TrainingHomeModel }) {
  // The model doesn't follow the unread messages, so the bell subscribes to them itself; without
  // this the badge would keep an old count.
  const { count } = useModel(unreadMessages)
  return (
    <button type="button" onClick={() => model.openMessages()}>
      <span className={styles.bell}>
        <Bell role="img" aria-label="消息" />
        <CountBadge count={count} />
      </span>
    </button>
  )
}

function PersonMeasured({ model }: { model: TrainingHomeModel }) {
  const { current, isLoaded, failure } = patients
  if (!current) {
    // Logged in with the load still under way, it's too early to offer adding or retrying, so an
    // empty span takes the place of the name.
    if (isLoggedIn() && !isLoaded && !failure) return <span className={styles.person} />
    // Only a failure with nothing loaded leads to a retry. After a successful load, or when logged
    // out without a failure, a person can be added.
    const canAdd = isLoaded || !failure
    return (
      <button
        type="button"
        className={styles.person}
        onClick={() => (canAdd ? model.addPerson() : model.reload())}
      >
        {canAdd ? '+添加使用人' : '加载失败，重试'}
      </button>
    )
  }
  const { name } = current
  return (
    <button
      type="button"
      className={styles.person}
      aria-label={`使用人 ${name}`}
      onClick={({ currentTarget }) => model.choosePatient(currentTarget)}
    >
      {shortened(name)}
      <ChevronDown size={20} />
    </button>
  )
}

function shortened(name: string): string {
  // Spreading splits by code points, so a rare character made of two UTF-16 units isn't cut in
  // half. Four letters stay whole, "ABCDE" becomes "ABCD...".
  const letters = [...name]
  return letters.length > 4 ? `${letters.slice(0, 4).join('')}...` : name
}

function Banners({ model }: { model: TrainingHomeModel }) {
  // An empty list removes the strip. While the banners are undefined the comparison is false, and
  // the empty container below is drawn to hold their room.
  if (model.banners?.length === 0) return null
  return (
    <div className={styles.banners}>
      {model.banners?.map((banner, at) => (
        <button key={at} type="button" onClick={() => model.openBanner(banner)}>
          <NetworkImageView src={fullImageUrl(banner.image)} alt={banner.ad_description} />
        </button>
      ))}
    </div>
  )
}

function TrainerLine({ model }: { model: TrainingHomeModel }) {
  const connected = deviceManager.bleDeviceOfType()
  const { name } = shownTrainer(deviceManager.knownDeviceName(), 'connected')
  return (
    <section className={styles.trainer} aria-label="设备" data-connected={connected}>
      <span>{connected ? name : lookupText('nojoin')}</span>
      {connected ? (
        lookupText('join')
      ) : (
        <button type="button" onClick={() => model.connectTrainer()}>
          连接设备
        </button>
      )}
    </section>
  )
}

interface TileProps {
  icon: ComponentType<{ strokeWidth?: number }>
  tone: string
  text: ReactNode
  onClick: () => void
}

/**
 * The icon is renamed because JSX takes a lower-case tag for an HTML element. The tone reaches the
 * stylesheet only as the `data-tone` attribute.
 */
function Tile({ icon: Icon, tone, text, onClick }: TileProps) {
  return (
    <button type="button" className={styles.tile} data-tone={tone} onClick={onClick}>
      <span>{text}</span>
      <Icon strokeWidth={1.5} />
    </button>
  )
}

export default tabModule(TrainingHomeModel, TrainingHomeTab)
