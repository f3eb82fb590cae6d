import { useEffect, useRef, useState } from 'react'
import { readToken } from '../../api/identity'
import { frameAddress, isOwnAddress } from '../../api/webAddress'
import { log } from '../../platform/log'
import { LoadingView, NetworkErrorView, StateView } from '../../ui/states/StateViews'
import { growTexts } from './growTexts'
import { readCommand, tokenCallback } from './readCommand'
import styles from './WebFrame.module.css'

export interface WebFrameProps {
  /** An https address, or one of the app's own origin. */
  url: string
  /** Names the frame for screen readers. */
  title: string
  /**
   * Gets the "tovu://…" commands of the back end's pages, without their parameters. Requests for the token are
   * answered here.
   */
  onCommand?: (command: string, parameters: URLSearchParams) => void
  /** Told each time whether the page could be loaded. */
  onLoad?: (loaded: boolean) => void
}

/** Shows a web page in the space it is given. Another `key` loads it anew. */
export function WebFrame({ url, title, onCommand, onLoad }: WebFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [attempt, setAttempt] = useState(1)
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading')
  const address = frameAddress(url)

  useEffect(() => {
    if (!onCommand) return undefined
    const receive = (event: MessageEvent) => {
      const page = frame.current?.contentWindow
      const message = readCommand(event, page)
      if (!message) return
      const callback = tokenCallback(message)
      if (callback) page?.postMessage({ callback, token: readToken() }, event.origin)
      else onCommand(message.command, message.parameters)
    }
    addEventListener('message', receive)
    return () => removeEventListener('message', receive)
  }, [onCommand])

  const retry = () => {
    setState('loading')
    setAttempt(attempt + 1)
  }

  const finish = async (page: HTMLIFrameElement) => {
    const loaded = await hasLoaded(page)
    if (!loaded) log('web page failed to load', new URL(page.src).origin)
    if (frame.current !== page) return
    setState(loaded ? 'loaded' : 'failed')
    onLoad?.(loaded)
  }

  if (!address) return <StateView message="网页地址无效" />
  return (
    <div key={`${attempt} ${address}`} ref={growTexts} className={styles.frame}>
      <iframe
        ref={frame}
        src={address.href}
        title={title}
        // The back key leads from a page that failed to the one before it.
        hidden={state === 'failed'}
        referrerPolicy="no-referrer"
        sandbox="allow-scripts allow-same-origin allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox"
        allow="fullscreen"
        onLoad={(event) => finish(event.currentTarget)}
      />
      {state === 'loading' && (
        <div className={styles.loading}>
          <LoadingView />
        </div>
      )}
      {state === 'failed' && <NetworkErrorView onRetry={retry} />}
    </div>
  )
}

/**
 * A browser doesn't tell when a frame failed to load. A page of our own origin knows it, the back end's hosts are asked,
 * and a foreign page is taken for loaded when there is a network at all.
 */
async function hasLoaded(frame: HTMLIFrameElement): Promise<boolean> {
  if (frame.contentDocument) {
    const [navigation] = frame.contentWindow!.performance.getEntriesByType('navigation')
    // Older browsers don't say.
    const { responseStatus = 200 } = (navigation ?? {}) as Partial<PerformanceNavigationTiming>
    return responseStatus < 400
  }
  const { href, origin } = new URL(frame.src)
  const asked = origin === location.origin ? href : isOwnAddress(href) ? origin : '/'
  try {
    await fetch(asked, { method: 'HEAD', mode: 'no-cors', referrerPolicy: 'no-referrer' })
    return true
  } catch {
    return false
  }
}
