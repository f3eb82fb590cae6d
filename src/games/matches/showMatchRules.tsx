import { showAppDialog } from '../../ui/overlays/appDialog'
import styles from './showMatchRules.module.css'

export const showMatchRules = () =>
  showAppDialog({
    content: (
      <div className={styles.rules}>
        <h3>发起比赛</h3>
        <p>发起比赛需要设置一定数量的呼吸豆，比赛结束后排名靠前的瓜分呼吸豆</p>
        <p>比赛期内，呼吸指标的值排名，数值越高，排名越靠前</p>
        <h3>奖励分配</h3>
        <p>
          1、比赛结束后，根据呼吸数据进行排名，将瓜分奖池内呼吸豆。没有呼吸数据的无任何奖励，呼吸豆将不会退还。
        </p>
        <p>2、如果比赛参与人数小于等于 3人，比赛结束后，则呼吸豆全部归第一名所有</p>
        <p>3、如果比赛报名人数大于等于4人，比赛结束后，前3名将获得奖励。</p>
        <p>4、如果所有参与人，比赛结束后，均无呼吸数据，将退还所有人参赛的呼吸豆。</p>
        <p>5、参加比赛 以账号为主体。</p>
      </div>
    ),
    buttonMode: 1,
    confirmText: '知道了',
  })
