import { askBeforeUnload } from '../../platform/askBeforeUnload'
import { onVisibilityChange } from '../../platform/visibility'
import { askUser } from '../../ui/overlays/appDialog'
import { type BegunTexts, readBegunTexts, storeBegunTexts } from './begunTexts'
import { PageModel } from './Page'

/** A page with something on it that would be a pity to lose: once that `isBegun`, who leaves the page or the app is asked. */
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
   * start; the name says what the texts are about.
   */
  protected async keepTexts(name: string, read: () => BegunTexts, goOn: (texts: BegunTexts) => void) {
    const texts = readBegunTexts(name)
    const message = '上次编辑的内容还未提交，是否继续编辑？'
    const goesOn = texts && (await askUser({ title: '提示', message, confirmText: '继续编辑' }))
    if (this.disposed) return
    storeBegunTexts(name)
    if (goesOn) goOn(texts)
    this.own(() => storeBegunTexts(name))
    this.own(
      onVisibilityChange((hidden) => storeBegunTexts(name, hidden && this.isBegun ? read() : undefined)),
    )
  }
}
