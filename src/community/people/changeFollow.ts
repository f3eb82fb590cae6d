import { ensureLoggedIn } from '../../app/session'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { toggleFollow } from '../content/actions'

/** Follows somebody, or no longer, and says so. Answers whether it worked. */
export async function changeFollow(userId: number, isFollowed: boolean): Promise<boolean> {
  if (!ensureLoggedIn() || !(await toggleFollow(userId, isFollowed))) return false
  showToast(isFollowed ? '已取消关注' : '已关注')
  return true
}

/** The same, but nobody is left before the user has said that they mean it. */
export async function changeFollowIfSure(userId: number, isFollowed: boolean, nickname = '') {
  if (isFollowed && !(await askUser({ title: '提示', message: `是否取消关注  ${nickname}` }))) return
  await changeFollow(userId, isFollowed)
}
