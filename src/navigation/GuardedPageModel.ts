import { tryBegins } from '../api'
import { askBeforeUnload } from '../platform/askBeforeUnload'
import { onVisibilityChange } from '../platform/visibility'
import { askUser, showAppDialog } from '../ui/overlays/appDialog'
import { begunTextsOf, readBegunTexts } from './begunTexts'
import { PageModel } from './Page'

/**
 * A page with something on it that would be a pity to lose: once that `isBegun`, who leaves the page or the app is asked.
 * It outlives a session that ends and a link that is opened, and what `keepTexts` keeps outlives the app.
 */
export abstract class GuardedPageModel<Args = void, Result = void> extends PageModel<Args, Result> {
  abstract override get isBegun(): boolean

  override start() {
    this.own(askBeforeUnload(() => this.isBegun))
  }

  override async back() {
    if (!this.isBegun || (await askUser({ title: '提示', message: '是否退出当前页面' }))) this.close()
  }

  /**
   * Keeps what is written on the phone for as long as the app is out of sight, since the phone may close it then, for instance
   * while a picture is taken. Whoever opens a page of the same name next is asked whether to go on with it. Runs at the
   * start; the name says what the texts are about. What was chosen along with them belongs to them.
   */
  protected async keepTexts<Texts extends object>(
    name: string,
    read: () => Texts,
    goOn: (texts: Texts) => void,
  ) {
    const store = begunTextsOf(name)
    const untouched = JSON.stringify(read())
    const texts = readBegunTexts<Texts>(name)
    if (texts && (await asksToGoOn()) && !this.disposed) goOn(texts)
    if (this.disposed) return
    store()
    this.own(store)
    const keep = () => {
      const texts = read()
      store(document.hidden && this.isBegun && JSON.stringify(texts) !== untouched ? texts : undefined)
    }
    this.own(onVisibilityChange(keep))
    // Whoever has left the app while pictures were going up has sent the rest only now.
    this.own(tryBegins.subscribe(keep))
  }
}

/** Only the button gives the texts up, and no stray tap. */
async function asksToGoOn(): Promise<boolean> {
  let goesOn = true
  await showAppDialog({
    title: '提示',
    message: '上次编辑的内容还未提交，是否继续编辑？',
    buttonMode: 2,
    cancelText: '放弃',
    confirmText: '继续编辑',
    onCancel: (dialog) => {
      goesOn = false
      dialog.close()
    },
  }).closed
  return goesOn
}
