import { CloudOff, Inbox, Lock, UserRoundPlus } from 'lucide-react'
import type { ReactNode } from 'react'
import { lookupText } from '../../platform/texts'
import type { ViewStateError } from '../BaseModel'
import { LoadingSpinner } from '../controls/LoadingSpinner'
import { phrases } from '../phrases'
import styles from './StateViews.module.css'

interface StateViewProps {
  image?: ReactNode
  message: string
  /** Takes the place of the standard button. */
  button?: ReactNode
  buttonText?: string
  onAction?: () => void
}

/** What a page shows in place of its content. */
export function StateView({ image, message, button, buttonText, onAction }: StateViewProps) {
  return (
    <div className={styles.state}>
      {image}
      <p className={styles.message}>{phrases(message)}</p>
      {button ?? (onAction && <StateButton onClick={onAction}>{buttonText}</StateButton>)}
    </div>
  )
}

export function StateButton({ onClick, children }: { onClick: () => void; children: ReactNode }) {
  return (
    <button type="button" className={styles.button} onClick={onClick}>
      {children}
    </button>
  )
}

export function LoadingView() {
  return (
    <div className={styles.state} role="status" aria-label="加载中">
      <LoadingSpinner />
    </div>
  )
}

interface FailureProps {
  error?: ViewStateError
  /** Takes the place of what the error says. */
  message?: string
  buttonText?: string
  onRetry: () => void
}

export function NetworkErrorView({ error, message, buttonText = '重试', onRetry }: FailureProps) {
  return (
    <StateView
      image={<CloudOff className={styles.image} strokeWidth={1} />}
      message={message ?? (error?.errorType === 'networkTimeOutError' ? '网络故障' : '加载失败')}
      buttonText={buttonText}
      onAction={onRetry}
    />
  )
}

interface EmptyProps {
  message?: string
  button?: ReactNode
  onRefresh?: () => void
}

export function EmptyView({ message = lookupText('zanwushuju'), button, onRefresh }: EmptyProps) {
  return (
    <StateView
      image={<Inbox className={styles.image} strokeWidth={1} />}
      message={message}
      button={button}
      buttonText={lookupText('shuaxin')}
      onAction={onRefresh}
    />
  )
}

/** Who hasn't added anybody to be measured begins with that. */
export function NobodyView({ onAdd }: { onAdd: () => void }) {
  return (
    <StateView
      image={<UserRoundPlus className={styles.image} strokeWidth={1} />}
      message="暂无使用人"
      buttonText="+ 去添加"
      onAction={onAdd}
    />
  )
}

export function UnauthorisedView({ message = '未授权', onLogin }: { message?: string; onLogin: () => void }) {
  return (
    <StateView
      image={<Lock className={styles.image} strokeWidth={1} />}
      message={message}
      buttonText="登录"
      onAction={onLogin}
    />
  )
}
