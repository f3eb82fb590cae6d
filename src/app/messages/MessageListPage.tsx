import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { SwipeDeleteAction } from '../../ui/controls/SwipeDeleteAction'
import { PagedList } from '../../ui/lists/PagedList'
import { phrases } from '../../ui/phrases'
import { type Message, MessageListModel } from './MessageListModel'
import styles from './MessageListPage.module.css'

function MessageListPage({ model }: { model: MessageListModel }) {
  return (
    <PageFrame
      title={model.args.title}
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.markAllRead()}>
          全部已读
        </button>
      }
      ownScroll
    >
      <PagedList model={model.messages} className={styles.messages} emptyText="暂无数据">
        {(message) => (
          <li key={message.id} className={styles.card}>
            <SwipeDeleteAction onDelete={() => model.delete(message)}>
              <MessageRow message={message} onOpen={() => model.open(message)} />
            </SwipeDeleteAction>
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

const MessageRow = ({ message, onOpen }: { message: Message; onOpen: () => void }) => (
  <button type="button" className={styles.message} onClick={onOpen}>
    <span className={styles.tag} data-read={message.is_read !== 0}>
      {message.is_read ? '已读' : '未读'}
    </span>
    <span className={styles.head}>
      <strong>{phrases(message.title)}</strong>
      <time>{message.create_time}</time>
    </span>
    <span className={styles.content}>{phrases(message.content)}</span>
  </button>
)

export default pageModule(MessageListModel, MessageListPage)
