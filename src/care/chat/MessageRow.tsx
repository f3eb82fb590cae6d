import { memo, type ReactNode } from 'react'
import { Avatar } from '../../ui/controls/Avatar'
import { type AnyCard, type ChatMessage, isChatContent } from './ChatMessage'
import type { ChatModel } from './ChatModel'
import { MessageContent } from './MessageContent'
import styles from './MessageRow.module.css'

interface MessageRowProps<Args, Card extends AnyCard> {
  model: ChatModel<Args, Card>
  message: ChatMessage<Card>
  /** Stands above it. */
  time?: string
  renderCard?: (message: ChatMessage<Card>) => ReactNode
}

function Row<Args, Card extends AnyCard>({ model, message, time, renderCard }: MessageRowProps<Args, Card>) {
  const { content, isOwn, avatar, isCentred, delivery } = message
  const drawn = isChatContent(content) ? (
    <MessageContent content={content} isOwn={isOwn} />
  ) : (
    renderCard?.(message)
  )
  return (
    <li className={styles.message}>
      {time && <time className={styles.time}>{time}</time>}
      {isCentred || content.kind === 'notice' || content.kind === 'unknown' ? (
        drawn
      ) : (
        <div className={styles.row} data-own={isOwn}>
          <Sender avatar={avatar} />
          <div className={styles.body}>
            {drawn}
            {delivery === 'underWay' && <span className={styles.underWay}>发送中</span>}
            {delivery === 'failed' && (
              <button type="button" className={styles.failed} onClick={() => model.sendAgain(message)}>
                未发送，点击重发
              </button>
            )}
          </div>
        </div>
      )}
    </li>
  )
}

/** Drawn anew only when the message has become another object. */
export const MessageRow = memo(Row) as typeof Row

const SHAKE = [0, 10, 0, -10, 0].map((distance) => ({ transform: `translateX(${distance}px)` }))

/** Shakes when it's tapped. */
function Sender({ avatar }: { avatar?: string }) {
  return (
    <span
      className={styles.sender}
      aria-hidden
      onClick={({ currentTarget }) => currentTarget.animate(SHAKE, 500)}
    >
      <Avatar picture={avatar} size="0.84rem" />
    </span>
  )
}
