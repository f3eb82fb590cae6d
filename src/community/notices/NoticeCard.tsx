import { fullImageUrl } from '../../api/imageUrl'
import { openPage } from '../../navigation/navigator'
import { isCancelled } from '../../session/records/UserInfo'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { showImages } from '../../ui/images/showImages'
import { phrases } from '../../ui/phrases'
import { plainText } from '../content/texts'
import { UserHomePage } from '../pages'
import { noticeUserName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import styles from './NoticeCard.module.css'
import { commentNotices, favouriteNotices, type Notice, type NoticeKind } from './noticeKinds'
import { openNotice } from './openNotice'

/** Who did something about which of the user's items. A comment's card opens the item as a whole. */
export function NoticeCard({ notice, kind }: { notice: Notice; kind: NoticeKind }) {
  const { user, user_id, content } = notice
  const { title, img } = content
  const text = plainText(content.fulltext || content.introtext)
  const isComment = kind === commentNotices
  const canOpenUser = !isComment && user_id && !isCancelled(user)
  const openButton = (
    <button
      type="button"
      className={styles.open}
      aria-label={title || text || '查看详情'}
      onClick={() => openNotice(notice, kind)}
    />
  )
  return (
    <li className={styles.card}>
      {isComment && openButton}
      <PersonLine
        user={user}
        name={noticeUserName(user)}
        below={kind === favouriteNotices ? content.created : notice.time}
        onOpen={canOpenUser ? () => openPage(UserHomePage, { userId: user_id }) : undefined}
      />
      <p>{kind.text}</p>
      <div className={styles.item}>
        {!isComment && openButton}
        {img[0] && (
          <button
            type="button"
            className={styles.picture}
            aria-label={`图片1，共${img.length}张`}
            onClick={() => showImages({ images: img })}
          >
            <NetworkImageView src={fullImageUrl(img[0], { small: true })} width="100%" height="100%" />
          </button>
        )}
        <div className={styles.preview}>
          <strong>{phrases(title)}</strong>
          <p>{text || (!title && '查看详情')}</p>
        </div>
      </div>
    </li>
  )
}
