import { PageModel } from '../app/navigation/Page'

/** An account page with a form: it hands in one thing at a time, however often its button is tapped. */
export class AccountViewModel<Args = void, Result = void> extends PageModel<Args, Result> {
  protected async submit(send: () => Promise<unknown>) {
    if (this.viewState === 'busy') return
    this.setBusy()
    try {
      await send()
      this.setIdle()
    } catch (error) {
      this.setError(error)
      this.showErrorToast()
    }
  }
}
