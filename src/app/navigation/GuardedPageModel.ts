import { askBeforeUnload } from '../../platform/askBeforeUnload'
import { askUser } from '../../ui/overlays/appDialog'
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
}
