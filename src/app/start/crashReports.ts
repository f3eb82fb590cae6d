import { makeRequestId, readToken } from '../../api'
import { deviceHeaders } from '../../api/deviceHeaders'
import { readUserId } from '../../api/identity'
import type { CaughtErrorReport } from '../../api/reactions'
import { config } from '../../platform/config'
import { GivenUp } from '../../platform/GivenUp'
import { log } from '../../platform/log'
import { writeStoredString } from '../../platform/stored'

const REPORT_PATH = 'appcommon/sys/web-exception'
const SAME_ERROR_PAUSE = 3_000

const quietUntil = new Map<string, number>()

/** Errors that nobody caught go to the back end, without asking and without a word to the user. */
export function reportUncaughtErrors() {
  window.addEventListener('error', (event) => reportUncaught(event.error ?? event.message))
  window.addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof GivenUp) event.preventDefault()
    else reportUncaught(event.reason)
  })
}

export function reportCaughtError({ message, detail, data }: CaughtErrorReport) {
  const userId = readUserId()
  send(message, `userId = ${userId},${detail}`, { userId, ...data })
}

function reportUncaught(error: unknown) {
  const stackTrace = error instanceof Error ? (error.stack ?? '') : ''
  log('uncaught error', error)
  writeStoredString('lastError', JSON.stringify({ exception: String(error), stackTrace }))
  send(String(error), stackTrace, {})
}

function send(error: string, stackTrace: string, customParameters: object) {
  const now = performance.now()
  // Request ids differ, the fault doesn't.
  const kind = error.replace(/\d+/g, '')
  if (!navigator.onLine || now < (quietUntil.get(kind) ?? 0)) return
  quietUntil.set(kind, now + SAME_ERROR_PAUSE)
  const report = {
    error,
    customParameters: JSON.stringify(customParameters),
    dateTime: new Date().toISOString(),
    platformType: 'android',
    deviceParameters: '{}',
    applicationParameters: JSON.stringify({
      environment: 'release',
      version: config.version,
      appName: 'Ombrix',
      buildNumber: config.buildNumber,
      // What its package is to an Android app, its address is to this one.
      packageName: location.host,
    }),
    stackTrace,
  }
  fetch(config.apiHost + REPORT_PATH, {
    method: 'POST',
    headers: { ...deviceHeaders(), authorization: readToken(), 'request-id': makeRequestId() },
    body: new URLSearchParams(report),
    signal: AbortSignal.timeout(5_000),
  }).catch(() => log('crash report not sent'))
}
