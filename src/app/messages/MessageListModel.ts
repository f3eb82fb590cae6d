import { apiGet, apiPost, apiPut, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { looseInteger, type RecordOf, record, textForm, toInteger } from '../../api/read'
import { PageModel } from '../../navigation/Page'
import { markMessageRead } from '../../session/unreadMessages'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { subjectOf } from '../links/messageMeanings'
import { openMessage } from '../links/openMessage'

const PAGE_SIZE = 20

const Message = record({
  id: textForm.or(''),
  title: textForm.or(''),
  content: textForm.or(''),
  create_time: textForm.or(''),
  is_read: looseInteger.or(0),
  one_type: textForm.or(''),
  tow_type: textForm.or(''),
  desc: textForm.or(''),
})
export type Message = RecordOf<typeof Message>

const asRead = (message: Message): Message => (message.is_read ? message : { ...message, is_read: 1 })

/** Kinds of which many messages are there only to be read. */
const notices = ['1', '2', '3', '4']

class MessagesModel extends PagedListModel<Message> {
  constructor(private readonly kind: string) {
    super()
  }

  protected async loadPage(page: number) {
    const wanted = { uid: String(readUserId()), one_type: this.kind, page, pagecount: PAGE_SIZE }
    const reply = await apiGet('appcommon/messagelist', wanted, { signal: this.signal })
    const total = toInteger(reply.page.total) ?? 0
    return { items: recordsOf(reply, Message), complete: page * PAGE_SIZE >= total }
  }
}

/** The messages of one kind. */
export class MessageListModel extends PageModel<{ kind: string; title: string }> {
  readonly messages = this.part(new MessagesModel(this.args.kind))

  override start() {
    this.messages.initData()
  }

  override uncovered() {
    this.messages.refresh(this.messages.currentPage)
  }

  markAllRead() {
    return this.once(async () => {
      const reply = await whileLoading(async () => {
        const answer = await apiPut('appcommon/messagewholeread', { one_type: this.args.kind })
        if (answer.ok) this.messages.changeItems(asRead)
        return answer
      })
      showToast(reply.ok ? '全部已读成功' : reply.errorMsg || '失败')
    })
  }

  delete({ id }: Message) {
    return this.once(async () => {
      const isSure = await askUser({
        title: '确定删除',
        message: '确定要删除这条消息么？',
        cancelText: '返回',
      })
      if (!isSure) return
      const reply = await this.sendOnce({ id, uid: readUserId() }, async (message) => {
        const answer = await apiPost('appcommon/messagedelete', message)
        if (answer.ok) this.messages.changeItems((item) => (item.id === id ? undefined : item))
        return answer
      })
      showToast(reply.ok ? '删除成功' : reply.errorMsg || '失败')
    })
  }

  /** Opens what a message is about. That it can't be marked as read keeps nobody from that. */
  open(message: Message) {
    return this.once(async () => {
      if (!message.is_read) await whileLoading(this.markRead(message))
      const subject = subjectOf(message)
      if (!subject.target && !notices.includes(message.one_type)) showToast('数据错误')
      openMessage(subject)
    })
  }

  private async markRead({ id }: Message) {
    const { ok } = await markMessageRead(id)
    if (ok) this.messages.changeItems((message) => (message.id === id ? asRead(message) : message))
  }
}
