import { Frown, HeartPulse } from 'lucide-react'
import { Bean } from '../../ui/emblems/Bean'
import { Medal } from '../../ui/emblems/Medal'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { phrases } from '../../ui/phrases'
import { beansText } from '../../ui/texts/beansText'
import type { PkPlayer } from './matchRecords'
import type { pkResultKind } from './pkResultKind'
import styles from './showPkResult.module.css'

type Kind = NonNullable<ReturnType<typeof pkResultKind>>

/** Tells a player how their match has ended, and what it has earned them beside the reward. */
export function showPkResult(kind: Kind, player: PkPlayer, bonus: number) {
  showAppDialog({
    content: <div className={styles.result}>{contents[kind](player, bonus)}</div>,
    buttonMode: 1,
    confirmText: '知道了',
  })
}

const contents: Record<Kind, (player: PkPlayer, bonus: number) => React.ReactNode> = {
  1: ({ rank, reward }, bonus) => (
    <>
      <Medal place={rank!} size="1.6rem" />
      <p>
        {phrases('恭喜您上榜啦！获得了第')}
        <b>{rank}</b>名
      </p>
      <p>
        <Bean /> <b className={styles.reward}>{beansText(reward)}</b> 呼吸豆已到账
      </p>
      <p>
        额外奖励<b>{bonus}</b>呼吸豆
      </p>
      <p>{phrases('继续训练，超越自己!')}</p>
    </>
  ),
  2: (_, bonus) => (
    <>
      <Frown className={styles.icon} strokeWidth={1.5} aria-hidden />
      <p>很遗憾没有上榜</p>
      <p>
        奖励您<b>{bonus}</b>呼吸豆
      </p>
      <p>{phrases('坚持训练，再接再厉!')}</p>
    </>
  ),
  3: () => (
    <>
      <HeartPulse className={styles.icon} strokeWidth={1.5} aria-hidden />
      <p>{phrases('等你好久啦！比赛已结束')}</p>
      <p>{phrases('坚持训练，定好闹钟')}</p>
      <p>下次比赛大显身手</p>
    </>
  ),
}
