import { readUserId } from '../../api/identity'
import { SlimButton } from '../../ui/controls/buttons'
import type { LoadingOptions } from '../../ui/overlays/loading'
import { toggleFollow } from '../content/actions'

interface FollowButtonProps {
  userId: number
  isFollowed: boolean
  /** It has worked, and whoever shows the user knows it. */
  onChanged?: () => void
  /** Covers the page while it works. */
  box?: LoadingOptions
}

/** Follows somebody, or no longer. Nobody follows themselves. */
export function FollowButton({ userId, isFollowed, onChanged, box }: FollowButtonProps) {
  if (userId === readUserId()) return null
  const toggle = async () => {
    if (await toggleFollow(userId, isFollowed, box)) onChanged?.()
  }
  return (
    <SlimButton aria-pressed={isFollowed} onClick={toggle}>
      {isFollowed ? '已关注' : '关注'}
    </SlimButton>
  )
}
