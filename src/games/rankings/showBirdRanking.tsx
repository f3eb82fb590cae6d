import { type ApiResult, apiGet, asObject, responseDataList } from '../../api'
import { readable } from '../../api/readable'
import { clearTrends } from '../../session/news'
import { Medal } from '../../ui/emblems/Medal'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { phrases } from '../../ui/phrases'
import { showGameDialog } from '../scene/showGameDialog'
import { GameRankEntry } from './GameRankEntry'
import styles from './showBirdRanking.module.css'

/** How far the birds have flown today, as a dialog above the game. */
export async function showBirdRanking() {
  const reply = await whileLoading(apiGet('game/bird/talenlist', { type: 5, page: 1, per_page: 20 }))
  if (!reply.ok) return showToast(reply.errorMsg || '出错了')
  let places: BirdRankingProps
  try {
    places = readPlaces(reply)
  } catch (error) {
    return showFailure(error)
  }
  clearTrends('trend_bird_talent')
  await showGameDialog({
    title: '今日排行榜',
    content: <BirdRanking {...places} />,
    isWide: true,
    showClose: true,
    barrierDismissible: false,
  }).closed
}

interface BirdRankingProps {
  entries: readonly GameRankEntry[]
  own: GameRankEntry
}

/** Where there's no list the player's own flight still shows. */
const readPlaces = (reply: ApiResult): BirdRankingProps => ({
  entries: readable(responseDataList(reply), GameRankEntry.fromJson),
  own: GameRankEntry.fromJson(asObject(asObject(reply.data)?.personal) ?? {}),
})

function BirdRanking({ entries, own }: BirdRankingProps) {
  return (
    <>
      <p className={styles.note}>{phrases('每日24点更新今日成绩(含吸气、呼气数据）')}</p>
      <div className={styles.scroller}>
        <table className={styles.table}>
          <thead>
            <tr>
              {['排名', '昵称', '成绩'].map((title) => (
                <th key={title} scope="col">
                  {title}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {entries.map((entry, at) => (
              <Row key={at} entry={entry} />
            ))}
          </tbody>
          <tfoot>
            <Row entry={own} />
          </tfoot>
        </table>
      </div>
    </>
  )
}

const Row = ({ entry: { rank = 0, gameRecord, distance = 0 } }: { entry: GameRankEntry }) => (
  <tr>
    <td>{rank > 0 && rank <= 3 ? <Medal place={rank} size={24} /> : rank || '未上榜'}</td>
    <th scope="row">
      <span className={styles.name}>{gameRecord?.user?.nickname}</span>
    </th>
    <td>{distance}米</td>
  </tr>
)
