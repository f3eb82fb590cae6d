import { type ReactNode, useDeferredValue, useLayoutEffect, useRef, useState } from 'react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { whenNear } from '../../ui/lists/whenNear'
import { useModel } from '../../ui/useModel'
import type { AnyCard, ChatMessage } from './ChatMessage'
import type { ChatModel } from './ChatModel'
import styles from './MessageList.module.css'
import { MessageRow } from './MessageRow'
import { timeLabels } from './timeLabels'

/** How many messages more are drawn each time the user comes near to the first one. */
const STEP = 20

interface MessageListProps<Args, Card extends AnyCard> {
  model: ChatModel<Args, Card>
  renderCard?: (message: ChatMessage<Card>) => ReactNode
}

/**
 * The newest messages stand at the bottom, where the browser counts from: there the list stays when messages come, and what
 * is read stays in its place when older ones do.
 */
export function MessageList<Args, Card extends AnyCard>({ model, renderCard }: MessageListProps<Args, Card>) {
  const { messages, mediaApart } = useModel(model)
  const list = useRef<HTMLDivElement>(null)
  const [firstDrawn, setFirstDrawn] = useState<string>()
  const known = messages.findIndex(({ id }) => id === firstDrawn)
  const first = known < 0 ? Math.max(0, messages.length - STEP) : known
  const drawMore = () => setFirstDrawn(messages[Math.max(0, first - STEP)]?.id)

  const [earlier, setEarlier] = useState<Earlier>()
  const loadEarlier = async () => {
    setEarlier('loading')
    setEarlier((await model.loadEarlier()) ? 'loaded' : 'failed')
  }

  // What the user has just said is what they want to see.
  const last = messages.at(-1)
  const lastOwn = last?.isOwn ? last.id : undefined
  useLayoutEffect(() => {
    if (lastOwn) list.current!.scrollTop = 0
  }, [lastOwn])

  // A page that draws itself anew, as for each letter typed, doesn't wait for all its messages.
  const drawCard = useDeferredValue(renderCard)
  const labels = timeLabels(messages, { mediaApart })
  return (
    // Read out whenever the user scrolls, older messages would never end.
    <div className={styles.scroller} role="log" aria-live="off" ref={list} onTouchMove={hideKeyboard}>
      <div className={styles.messages}>
        {first > 0 ? (
          <div ref={whenNear(drawMore, '200%')} />
        ) : (
          <EarlierMessages state={earlier} hasMore={model.hasEarlier} load={loadEarlier} />
        )}
        <ol aria-label="消息">
          {messages.slice(first).map((message, at) => (
            <MessageRow
              key={message.id}
              model={model}
              message={message}
              time={labels[first + at]}
              renderCard={drawCard}
            />
          ))}
        </ol>
      </div>
    </div>
  )
}

type Earlier = 'loading' | 'loaded' | 'failed'

interface EarlierMessagesProps {
  /** Of what was loaded last. */
  state?: Earlier
  hasMore: boolean
  load: () => void
}

/** Above the first message: loads what was said before as soon as the user comes near. */
function EarlierMessages({ state, hasMore, load }: EarlierMessagesProps) {
  if (state === 'failed')
    return (
      <button type="button" className={styles.earlier} onClick={load}>
        加载失败，点击重试
      </button>
    )
  if (hasMore)
    return (
      <p
        className={styles.earlier}
        role="status"
        ref={state === 'loading' ? undefined : whenNear(load, '50%')}
      >
        加载中
      </p>
    )
  return state === 'loaded' && <p className={styles.earlier}>没有更多了</p>
}
