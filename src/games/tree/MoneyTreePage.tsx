/*
 * Lays the figures and buttons of the tree game over its animated scene. The page keeps no state
 * of its own: it reads the model while it renders, and each tap goes back to a model method, which
 * changes the state and calls `notify()`. The swinging and falling bypass this cycle, because
 * `TreeScene` gets the `motion` object and steps it in its own frames. While another page covers
 * this one, the scene is switched off by `isOn`.
 */
import { BarChart3, Gift, Star, Trophy, Volume2, VolumeX } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { userCenter } from '../../session/UserCenterModel'
import { Bean } from '../../ui/emblems/Bean'
import { useModel } from '../../ui/useModel'
import { growthShare } from './growthShare'
import { LevelIcons } from './LevelIcons'
import { MeadowButton } from './MeadowButton'
import { MoneyTreeModel } from './MoneyTreeModel'
import styles from './MoneyTreePage.module.css'
import { shakes } from './shakes'
import { TreeScene } from './TreeScene'

/**
 * Much of what it shows comes from getters such as `remaining`, `level` and `hasSound`, so a model
 * method that changes what lies behind them has to notify, as `toggleSound()` does.
 */
function MoneyTreePage({ model }: { model: MoneyTreeModel }) {
  // `motion` is one object for the model's whole life, so a new render doesn't disturb coins in
  // the air. `direction` is undefined until a group has begun; until then the how-to button and
  // the current mode are left out, and the main button offers to choose a mode instead of changing
  // it.
  const { tree, motion, direction } = useModel(model)
  // Before the tree is loaded both are 0, which keeps the bar's width computable, while the
  // written numbers wait for `tree` itself.
  const { fighting_value: power = 0, min_fighting_value: needed = 0 } = tree?.profile ?? {}
  // The mode button stays into a running group until its first breath is counted: with 10 breaths
  // planned it's there at 10 remaining, and at 9 the status text takes its place, which changes to
  // the saving text once the group has ended. The ranking button appears only when
  // `hasRankingNews` is defined, so false still shows it, just not as new.
  return (
    <PageFrame
      title={model.playerName}
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.openInstructions()}>
          摇钱树说明
        </button>
      }
    >
      <div className={styles.game}>
        <TreeScene motion={motion} difficulty={tree?.difficulty_level ?? 0} isOn={!model.isCovered}>
          <div className={styles.hud}>
            <div className={styles.levels}>
              <LevelIcons
                unlocked={model.openLevels}
                selected={model.level}
                onSelect={(level) => model.selectLevel(level)}
              />
            </div>

            <div className={styles.figures}>
              <p
                className={styles.beans}
                role="img"
                aria-label={`${userCenter.currentUser?.jifen ?? 0}呼吸豆`}
              >
                <Bean />
                {userCenter.currentUser?.jifen}
              </p>
              {direction && (
                <button type="button" className={styles.howTo} onClick={() => model.showHowTo()}>
                  如何进行{direction === 3 ? '吸' : '呼'}气训练
                </button>
              )}
              <p className={styles.power}>功力:{tree && power}</p>
              <p className={styles.breaths}>
                剩余次数 <b>{model.remaining}</b>
              </p>
            </div>

            <div className={styles.ways}>
              {model.hasRankingNews !== undefined && (
                <MeadowButton name="排行榜" isNew={model.hasRankingNews} onClick={() => model.openRanking()}>
                  <Trophy />
                </MeadowButton>
              )}
              {userCenter.mayShop && (
                <MeadowButton name="商城" onClick={() => model.openShop()}>
                  <Gift />
                </MeadowButton>
              )}
              <MeadowButton name="成绩" onClick={() => model.openScores()}>
                <BarChart3 />
              </MeadowButton>
              <MeadowButton name="声音" isPressed={model.hasSound} onClick={() => model.toggleSound()}>
                {model.hasSound ? <Volume2 /> : <VolumeX />}
              </MeadowButton>
            </div>

            <div className={styles.growth}>
              <p className={styles.difficulty}>
                当前难度 <Stars count={tree?.difficulty_level ?? 1} />
              </p>
              <div className={styles.progress}>
                <div className={styles.bar}>
                  <div style={{ width: `${100 * growthShare(power, needed)}%` }} />
                </div>
                {tree && <span className={styles.note}>{`${power}/${needed}`}</span>}
              </div>
              <p className={styles.hint}>功力达成后可开启下一棵树</p>
            </div>

            <div className={styles.modes}>
              {direction && (
                <p>
                  <span>当前模式</span> <b>{shakes[direction].name}</b>
                </p>
              )}
              {model.choosesDirection ? (
                <button
                  type="button"
                  className={styles.button}
                  data-look="main"
                  onClick={() => model.chooseDirection()}
                >
                  {direction ? '更换摇树模式' : '选择摇树模式'}
                </button>
              ) : (
                <p className={styles.shaking} role="status">
                  {model.isSaving ? '保存中...' : '摇树中...'}
                </p>
              )}
            </div>

            <div className={styles.trial}>
              <p>如果您还没有设备可用</p>
              <button type="button" className={styles.button} onClick={() => model.openMicrophoneTrial()}>
                麦克风体验
              </button>
            </div>
          </div>
        </TreeScene>
      </div>
    </PageFrame>
  )
}

/** Four of them, and one is always lit. */
function Stars({ count }: { count: number }) {
  // A missing tree passes 1, and 0 is raised to 1; difficulties from 4 upwards all look alike
  // here, though the scene tells them apart.
  const lit = Math.min(4, Math.max(1, count))
  // React writes `data-lit` out as "true" or "false", so unlit stars carry the attribute too and
  // styles must look at its value. With 3 lit, the fourth star has "false".
  return (
    <span className={styles.stars} role="img" aria-label={`${lit}星`}>
      {[1, 2, 3, 4].map((star) => (
        <Star key={star} data-lit={star <= lit} aria-hidden />
      ))}
    </span>
  )
}

export default pageModule(MoneyTreeModel, MoneyTreePage)
