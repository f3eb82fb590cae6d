import { apiPost } from '../../api'
import { TribePage } from '../../community/pages'
import { openAdvert } from '../../navigation/appPages'
import { openPage, popToFirstRoute } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { SlideCheckResult } from '../../session/events'
import { ensureLoggedIn } from '../../session/session'
import { PointsGoodsListPage } from '../../shop/pages'
import { fireEvent } from '../../ui/events'
import { showLoadingDialog } from '../../ui/overlays/loading'
import type { Overlay } from '../../ui/overlays/overlay'
import { showToast } from '../../ui/overlays/toast'
import type { GeneralWebArgs } from '../pages'
import { commonCommands, type KnownCommand, runCommand } from '../web/commands'

const ACCEPT = 1
const REFUSE = 2

/** The commands of the back end's web pages, for whatever page shows one. */
export class GeneralWebModel<Args = GeneralWebArgs> extends PageModel<Args> {
  /** Grows when the page is to be loaded anew. */
  loads = 1
  private loading?: Overlay

  readonly onCommand = (command: string, parameters: URLSearchParams) => {
    // The user has gone on to another page. What this one does by itself then concerns nothing but itself.
    if (!this.page.isCurrent && !/^tovu:\/\/webview\/(close|loading-end)/.test(command)) return
    runCommand(commands, this, command, parameters)
  }

  reload() {
    this.loads++
    this.notify()
  }

  showLoading() {
    if (!this.loading?.isOpen) this.loading = showLoadingDialog()
  }

  hideLoading() {
    this.loading?.close()
  }

  /** The user wants what the web page offers. */
  buy() {}

  /** The page asked the user; the app only passes the answer on. */
  async answerInvitation(audit: number, code = '') {
    if (!code) return showToast('出错了')
    const result = await apiPost('thirdproduct/healthadvice/applyinvite', { audit, invite_code: code })
    if (!result.ok) return showToast(result.errorMsg || '出错了')
    showToast(audit === ACCEPT ? '已同意开通' : '已拒绝')
    this.after(2000, () => this.close())
  }
}

/** Below the row for "msg", a command that carries one only shows it. */
const commands: KnownCommand<GeneralWebModel<unknown>>[] = [
  ...commonCommands,
  { name: 'thirdproduct/accept', run: (page, { invite_code }) => page.answerInvitation(ACCEPT, invite_code) },
  { name: 'thirdproduct/refuse', run: (page, { invite_code }) => page.answerInvitation(REFUSE, invite_code) },
  { name: '', needs: ['msg'], run: (_, { msg }) => showToast(msg) },
  {
    name: 'person-machine/success',
    needs: ['token', 'sessionid', 'sig'],
    run: (_, { token = '', sessionid = '', sig = '' }) =>
      fireEvent(new SlideCheckResult(token, sessionid, sig)),
  },
  { name: 'user/login', run: () => ensureLoggedIn() },
  {
    name: 'goto/advert',
    run: (page, parameters) => openAdvert(parameters, () => page.reload()),
  },
  { name: 'goto/home', run: popToFirstRoute },
  { name: 'goto/Integral_shop', run: () => openPage(PointsGoodsListPage) },
  { name: 'servicepack/buy', run: (page) => page.buy() },
  { name: 'goto/officialtribe', run: (_, { tribe_id }) => openOfficialTribe(tribe_id) },
  { name: 'webview/loading-start', exact: true, run: (page) => page.showLoading() },
  { name: 'webview/loading-end', exact: true, run: (page) => page.hideLoading() },
]

function openOfficialTribe(id = '') {
  if (/^[1-9]\d*$/.test(id.trim())) openPage(TribePage, { tribeId: Number(id) })
  else showToast('官方部落未设置，请联系客服')
}
