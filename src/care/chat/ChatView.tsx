import { type ReactNode, useLayoutEffect } from 'react'
import { PageFrame } from '../../navigation/PageFrame'
import { pageDrawn } from '../../ui/overlays/toast'
import { StateView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { ChatInput } from './ChatInput'
import type { AnyCard, ChatMessage } from './ChatMessage'
import type { ChatModel } from './ChatModel'
import styles from './ChatView.module.css'
import { MessageList } from './MessageList'

interface ChatViewProps<Args, Card extends AnyCard> {
  model: ChatModel<Args, Card>
  title: ReactNode
  /** Buttons at the right end of the title bar. */
  actions?: ReactNode
  /** Bars over the messages. */
  above?: ReactNode
  /** What to know or do while there are no messages. */
  empty: string
  /** Draws what only this chat has. */
  renderCard?: (message: ChatMessage<Card>) => ReactNode
  /** Takes the place of the input where there's nothing to say any more. */
  ending?: ReactNode
}

/** The page of any chat. While its model is busy or has failed, only that shows, with another try by its `load`. */
export function ChatView<Args, Card extends AnyCard>({
  model,
  title,
  actions,
  above,
  empty,
  renderCard,
  ending,
}: ChatViewProps<Args, Card>) {
  const { messages, viewState, isPanelOpen, text } = useModel(model)
  // biome-ignore lint/correctness/useExhaustiveDependencies: with these the input comes or grows
  useLayoutEffect(() => pageDrawn.notify(), [viewState, isPanelOpen, text])
  return (
    <PageFrame title={title} onBack={() => model.back()} actions={actions} background="#f3f5f7" ownScroll>
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => (
          <>
            {above}
            {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the panel's own button closes it too */}
            <div className={styles.area} onClick={() => model.closePanel()}>
              {messages.length === 0 ? (
                <StateView message={empty} />
              ) : (
                <MessageList model={model} renderCard={renderCard} />
              )}
            </div>
            <footer>{ending ?? <ChatInput model={model} />}</footer>
          </>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}
