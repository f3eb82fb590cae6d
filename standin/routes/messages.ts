import type { Api } from '../api'
import { text, wholeNumber } from '../fields'
import { ok, paged } from '../reply'

/** The message centre: notices to the user, which name the page that they are about. */
export function messageRoutes(api: Api): void {
  const read = new Set<string>()

  api.get('appcommon/messagelist', ({ data, user }) =>
    paged(
      notices
        .filter((notice) => notice.one_type === wholeNumber(data.one_type))
        .map((notice) => ({ ...notice, is_read: read.has(`${user.id} ${notice.id}`) ? 1 : 0 })),
      data,
    ),
  )

  api.put('appcommon/messageread', ({ data, user }) => {
    read.add(`${user.id} ${text(data.id)}`)
    return ok()
  })
}

const notices = [
  {
    id: 501,
    one_type: 2,
    tow_type: 77,
    title: '请核对测量人资料',
    content: '身高、体重和年龄会影响肺功能预计值，请确认资料准确。',
    create_time: '2025-06-02 09:00',
    desc: '',
  },
]
