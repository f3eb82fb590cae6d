import { ensureLoggedIn } from '../../app/session'
import { readUserId } from '../../app/UserCenterModel'
import { SlimButton } from '../../ui/controls/buttons'
import { showToast } from '../../ui/overlays/toast'
import { toggleFollow } from '../content/actions'

interface FollowButtonProps {
  userId: number
  isFollowed: boolean
  /** It has worked, and whoever shows the user knows it. */
  onChanged?: () => void
}

/** Follows somebody, or no longer. Nobody follows themselves. */
export function FollowButton({ userId, isFollowed, onChanged }: FollowButtonProps) {
  if (userId === readUserId()) return null
  const toggle = async () => {
    if (!ensureLoggedIn() || !(await toggleFollow(userId, isFollowed))) return
    showToast(isFollowed ? '已取消关注' : '已关注')
    onChanged?.()
  }
  return (
    <SlimButton aria-pressed={isFollowed} onClick={toggle}>
      {isFollowed ? '已关注' : '关注'}
    </SlimButton>
  )
}
