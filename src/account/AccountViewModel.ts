import { PageModel } from '../navigation/Page'

/** An account page with a form: it hands in one thing at a time, however often its button is tapped. */
export class AccountViewModel<Args = void, Result = void> extends PageModel<Args, Result> {
  protected async submit(send: () => Promise<unknown>) {
    if (this.viewState !== 'busy' && !(await this.busyWhile(send))) this.showErrorToast()
  }
}
