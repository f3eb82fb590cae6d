import { ForgetPasswordPage } from '../../account/pages'
import { asObject } from '../../api'
import type { NetworkError } from '../../api/NetworkError'
import { type AskingPage, setApiReactions } from '../../api/reactions'
import { exitApp } from '../../navigation/exitApp'
import { afterMeasuring, currentPage, makeWay, openPage } from '../../navigation/navigator'
import { config } from '../../platform/config'
import { readStoredString } from '../../platform/stored'
import { lookupText } from '../../platform/texts'
import { endSession, openLogin, sessionRefused } from '../../session/session'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import { reportCaughtError } from './crashReports'

/** What the app does when a request meets something that concerns more than its page. */
export function reactToApi() {
  setApiReactions({
    currentPage,
    sessionRefused,
    accountFrozen: (page) => afterMeasuring(() => accountFrozen(page)),
    contentBlocked,
    networkFailed: toastNetworkError,
    report: reportCaughtError,
  })
}

/** Several requests may meet the same trouble at once: one dialog is enough. */
const openDialogs = new Map<string, Overlay>()

function showOnce(kind: string, show: () => Overlay) {
  if (!openDialogs.get(kind)?.isOpen) openDialogs.set(kind, show())
}

let frozenShown = false

function accountFrozen(page?: AskingPage) {
  if (frozenShown) return
  frozenShown = true
  showToast('敏感信息泄露需要修改密码')
  page?.giveWay()
  setTimeout(showAccountFrozenDialog, 2000)
}

function showAccountFrozenDialog() {
  const leaveFor = (open: () => unknown) => (dialog: Overlay) => {
    dialog.close()
    endSession()
    makeWay()
    open()
  }
  const phone = readStoredString('username')
  const dialog = showAppDialog({
    message: '您的账号存在严重风险，已被冻结，为保证您的账号安全，请尽快修改密码。',
    buttonMode: 2,
    buttonWidth: '2.4rem',
    cancelText: '用其他账号登录',
    confirmText: '点击解冻',
    allowBack: false,
    barrierDismissible: false,
    onCancel: leaveFor(openLogin),
    onConfirm: leaveFor(() =>
      openPage(ForgetPasswordPage, { phone, canInputPhone: false, fromLogin: false, fromSetting: false }),
    ),
  })
  dialog.closed.then(() => {
    frozenShown = false
  })
}

function contentBlocked(message: string, page?: AskingPage) {
  showOnce('blocked', () =>
    showAppDialog({
      message,
      buttonMode: 1,
      confirmText: lookupText('zhidao'),
      allowBack: false,
      barrierDismissible: false,
      onConfirm: (dialog) => {
        dialog.close()
        page?.giveWay()
      },
    }),
  )
}

function toastNetworkError(error: NetworkError) {
  if (error.kind === 'badResponse') showToast(`服务器响应错误：${error.statusText} ${error.message}`)
  else if (error.kind === 'cancelled') showToast('请求已被用户取消')
  else if (error.kind === 'receiveTimeout') checkBackupStatus()
}

/** The back end may be down for repair; a document on another host tells. */
async function checkBackupStatus() {
  try {
    const status = asObject(await (await fetch(config.backupStatusUrl, { cache: 'no-store' })).json())
    if (status?.code === 4444) afterMeasuring(() => showOnce('server problem', showServerProblemDialog))
    else showToast(String(status?.message ?? ''))
  } catch {
    // The other host can't be reached either: the request's own result already says that the network is at fault.
  }
}

function showServerProblemDialog(): Overlay {
  return showAppDialog({
    message: '服务器好像出了点问题，正在抓紧解决\n一会再来看看吧！',
    buttonMode: 1,
    confirmText: lookupText('zhidao'),
    onConfirm: exitApp,
  })
}
