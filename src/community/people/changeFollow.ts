import { ensureLoggedIn } from '../../app/session'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { toggleFollow } from '../content/actions'

/** Follows somebody; or no longer, once the user has said that they mean it. */
export async function changeFollow(userId: number, nickname = '', isFollowed: boolean) {
  if (!ensureLoggedIn()) return
  if (isFollowed && !(await askUser({ title: '提示', message: `是否取消关注  ${nickname}` }))) return
  if (await toggleFollow(userId, isFollowed)) showToast(isFollowed ? '已取消关注' : '已关注')
}
