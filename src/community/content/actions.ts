import { type ApiResult, apiDelete, apiPost } from '../../api'
import { readUserId } from '../../api/identity'
import { ensureLoggedIn } from '../../session/session'
import { fireEvent } from '../../ui/events'
import { askUser } from '../../ui/overlays/appDialog'
import { showEarnedPoints } from '../../ui/overlays/earnedPoints'
import { type LoadingOptions, whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import type { CommunityContent } from './CommunityContent'
import type { ContentActivity } from './ContentActivity'
import { ActivityBookedEvent, type Subject, tellChange } from './changes'

/*
 * What the user does about an item of the community or about its author. Each routine tells what that has changed
 * (`tellChange`), and lists derived from `ContentListModel` take it over, on whatever page they stand.
 */

/**
 * Sends what the user does about something and answers whether that worked; if not, they're told why. `changed` comes with the
 * answer, also to who no longer waits for it.
 */
export async function act(
  send: () => Promise<ApiResult>,
  changed: (answer: ApiResult) => void,
  refusal = '操作失败',
  box?: LoadingOptions,
): Promise<boolean> {
  const answer = await whileLoading(async () => {
    const answered = await send()
    if (answered.ok) changed(answered)
    return answered
  }, box)
  if (!answer.ok) showToast(answer.errorMsg || refusal)
  return answer.ok
}

/** Praises an item, or takes the praise back. Who isn't logged in keeps their place: a refusal would close the page. */
export async function togglePraise({ id, ispraise, community_praises_count }: CommunityContent) {
  if (!ensureLoggedIn()) return false
  const isPraised = ispraise !== 0
  const send = isPraised ? apiDelete : apiPost
  return act(
    () => send('social/content/praise', { user_id: null, pid: String(id), type: null }),
    (answer) => {
      if (!isPraised) showEarnedPoints(answer, '点赞完成')
      tellChange(
        { contentId: id },
        {
          ispraise: isPraised ? 0 : 1,
          community_praises_count: community_praises_count + (isPraised ? -1 : 1),
        },
      )
    },
  )
}

/** Puts an item among the user's favourites, or takes it out. `type` is what the back end calls its kind there. */
export function toggleFavourite({ id, shoucang }: Pick<CommunityContent, 'id' | 'shoucang'>, type: number) {
  const isKept = shoucang !== 0
  const send = isKept ? apiDelete : apiPost
  return act(
    () => send('social/content/shoucang', { cont_id: id, type }),
    (answer) => {
      if (!isKept) showEarnedPoints(answer, '收藏完成', 2)
      tellChange({ contentId: id }, { shoucang: isKept ? 0 : 1 })
    },
  )
}

/** Follows a user, or no longer, and says so. */
export async function toggleFollow(userId: number, isFollowed: boolean, box?: LoadingOptions) {
  if (!ensureLoggedIn()) return false
  const isDone = await act(
    () =>
      isFollowed
        ? apiPost('social/focus/focuscancel', { focus_uid: String(userId) })
        : apiPost('social/focus/focussave', { user_id: null, focus_uid: String(userId) }),
    (answer) => {
      if (!isFollowed) showEarnedPoints(answer, '关注成功', 2)
      tellChange({ authorId: userId }, { isfocus: isFollowed ? 0 : 1 })
    },
    undefined,
    box,
  )
  if (isDone) showToast(isFollowed ? '已取消关注' : '已关注')
  return isDone
}

/** The same, but nobody is left before the user has said that they mean it. */
export async function toggleFollowIfSure(userId: number, isFollowed: boolean, nickname = '') {
  if (isFollowed && !(await askUser({ title: '提示', message: `是否取消关注  ${nickname}` }))) return
  await toggleFollow(userId, isFollowed)
}

/** Takes part in something that a tribe does. */
export async function bookActivity({ id, is_member }: ContentActivity) {
  if (!ensureLoggedIn()) return
  if (is_member === 1) return showToast('请勿重复预约')
  const isBooked = await act(
    () => apiPost('tribe/activity/member', { id }),
    () => fireEvent(new ActivityBookedEvent(id)),
    '出错啦',
  )
  if (isBooked) showToast('预约成功')
}

export function deleteContent(id: number) {
  return act(
    () => apiDelete('social/content', { cont_id: String(id) }),
    () => tellChange({ contentId: id }, 'gone'),
    '删除失败',
  )
}

/** The user wants to see nothing like it any more. */
export const hideContent = (id: number) => hide({ contentId: id }, 2, id)

/** The user wants to see nothing of its author any more. */
export const blockAuthor = (userId: number) => hide({ authorId: userId }, 1, userId)

function hide(subject: Subject, type: 1 | 2, id: number) {
  return act(
    () =>
      apiPost('social/home/blacklistaction', {
        user_id: String(readUserId()),
        type,
        id: String(id),
        action: 1,
      }),
    () => tellChange(subject, 'gone'),
  )
}
