import type { LucideIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import styles from './ReactionButton.module.css'

interface ReactionButtonProps extends ComponentProps<'button'> {
  icon: LucideIcon
  size?: number
  isGiven: boolean
}

/** A heart or a bookmark, which is filled as long as the user likes or keeps something. */
export function ReactionButton({
  icon: Icon,
  size = 18,
  isGiven,
  className = '',
  children,
  ...button
}: ReactionButtonProps) {
  return (
    <button type="button" className={`${styles.reaction} ${className}`} aria-pressed={isGiven} {...button}>
      <Icon size={size} aria-hidden /> {children}
    </button>
  )
}
