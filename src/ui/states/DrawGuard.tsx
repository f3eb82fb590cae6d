import { Component, type ReactNode } from 'react'
import { NetworkErrorView } from './StateViews'
import styles from './StateViews.module.css'

/** What can't be drawn must not take the rest of the app from the screen. */
export class DrawGuard extends Component<{ children: ReactNode }> {
  override state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  override componentDidCatch(error: unknown) {
    // On to the reports of errors that nobody caught.
    reportError(error)
  }

  override render() {
    if (!this.state.failed) return this.props.children
    return (
      <div className={styles.broken}>
        <NetworkErrorView onRetry={() => this.setState({ failed: false })} />
      </div>
    )
  }
}
