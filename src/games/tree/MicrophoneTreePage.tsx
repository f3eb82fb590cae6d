import { Gift, Volume2, VolumeX } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { userCenter } from '../../session/UserCenterModel'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { LevelIcons } from './LevelIcons'
import { MeadowButton } from './MeadowButton'
import { MicrophoneTreeModel } from './MicrophoneTreeModel'
import styles from './MicrophoneTreePage.module.css'
import game from './MoneyTreePage.module.css'
import { TreeScene } from './TreeScene'

function MicrophoneTreePage({ model }: { model: MicrophoneTreeModel }) {
  useModel(model)
  return (
    <PageFrame title="麦克风体验" onBack={() => model.back()} ownScroll>
      <div className={game.game}>
        <TreeScene motion={model.motion} difficulty={0} isOn={!model.isCovered}>
          <div className={game.hud}>
            <div className={styles.guide}>
              <p>{phrases('嘴与麦克风的距离保持5厘米')}</p>
              <p>{phrases('然后深吸一口气后，对麦克风持续吹下去')}</p>
            </div>
            <div className={game.levels}>
              <LevelIcons unlocked={1} selected={1} />
            </div>
            <div className={game.ways}>
              {userCenter.mayShop && (
                <MeadowButton name="商城" onClick={() => model.openShop()}>
                  <Gift />
                </MeadowButton>
              )}
              <MeadowButton name="声音" isPressed={model.hasSound} onClick={() => model.toggleSound()}>
                {model.hasSound ? <Volume2 /> : <VolumeX />}
              </MeadowButton>
            </div>
            <p className={styles.mode}>呼气摇树</p>
          </div>
        </TreeScene>
      </div>
    </PageFrame>
  )
}

export default pageModule(MicrophoneTreeModel, MicrophoneTreePage)
