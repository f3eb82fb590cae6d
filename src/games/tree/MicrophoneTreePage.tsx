import { ShoppingBag, Volume2, VolumeX } from 'lucide-react'
import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { isDevicePromptSoundOn } from '../../media/speech'
import { useModel } from '../../ui/useModel'
import { LevelIcons } from './LevelIcons'
import { MicrophoneTreeModel } from './MicrophoneTreeModel'
import styles from './MicrophoneTreePage.module.css'
import { TreeScene } from './TreeScene'

function MicrophoneTreePage({ model }: { model: MicrophoneTreeModel }) {
  useModel(model)
  const hasSound = isDevicePromptSoundOn()
  const Sound = hasSound ? Volume2 : VolumeX
  return (
    <PageFrame title="麦克风体验" onBack={() => model.back()} ownScroll>
      <TreeScene motion={model.motion} difficulty={0} isOn={!model.isCovered}>
        <p className={styles.guide}>
          嘴与麦克风的距离保持5厘米
          <br />
          然后深吸一口气后，对麦克风持续吹下去
        </p>
        <LevelIcons unlocked={1} selected={1} />
        {model.hasShop && (
          <button type="button" className={styles.shop} aria-label="商城" onClick={() => model.openShop()}>
            <ShoppingBag />
          </button>
        )}
        <button
          type="button"
          className={styles.sound}
          aria-label="声音"
          aria-pressed={hasSound}
          onClick={() => model.toggleSound()}
        >
          <Sound />
        </button>
        <p className={styles.mode}>呼气摇树</p>
      </TreeScene>
    </PageFrame>
  )
}

export default pageModule(MicrophoneTreeModel, MicrophoneTreePage)
