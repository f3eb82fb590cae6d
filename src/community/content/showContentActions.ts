import { readUserId } from '../../api/identity'
import { openPage } from '../../navigation/navigator'
import { ensureLoggedIn } from '../../session/session'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { chooseFromSheet } from '../../ui/pickers/chooseFromSheet'
import { ContentComplaintPage } from '../pages'
import { authorDisplayName } from '../people/names'
import { blockAuthor, deleteContent, hideContent } from './actions'
import { authorIdOf, type CommunityContent, ContentType } from './CommunityContent'

/** Offers to see less of an item of a feed or its author, or to report it. */
export async function showContentActions(content: CommunityContent) {
  if (!ensureLoggedIn()) return
  const chosen = await chooseFromSheet(['屏蔽此类内容', '减少此类内容推荐', '举报投诉', '拉黑作者'])
  if (!chosen) return
  if (chosen === '举报投诉') return reportContent(content)
  const isDone = await (chosen === '拉黑作者' ? blockAuthor(authorIdOf(content)) : hideContent(content.id))
  if (isDone) showToast('成功')
}

/** The same in a tribe, where users can take back what they wrote themselves. */
export async function showTribeContentActions(content: CommunityContent) {
  if (authorIdOf(content) !== readUserId()) return showContentActions(content)
  if (!(await chooseFromSheet(['删除']))) return
  const isSure = await askUser({ title: '提示', message: '是否删除该动态?' })
  if (isSure && (await deleteContent(content.id))) showToast('删除成功')
}

/** Opens the page on which the user says what is wrong with an item. */
export function reportContent(content: CommunityContent) {
  const { id, title = '', type } = content
  return openPage(ContentComplaintPage, {
    what: type === ContentType.video ? 'video' : 'article',
    id,
    title,
    author: authorDisplayName(content),
  })
}
