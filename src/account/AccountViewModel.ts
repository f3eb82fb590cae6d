import type { ApiResult } from '../api'
import { currentSession } from '../api/identity'
import { afterMeasuring } from '../navigation/navigator'
import { PageModel } from '../navigation/Page'
import { whileLoading } from '../ui/overlays/loading'

/** An account page with a form: it hands in one thing at a time, however often its button is tapped. */
export class AccountViewModel<Args = void, Result = void> extends PageModel<Args, Result> {
  protected async submit(send: () => Promise<unknown>) {
    if (this.viewState !== 'busy' && !(await this.busyWhile(send))) this.showErrorToast()
  }

  /**
   * The same for what ends the session: nobody goes back before they know that it has. A link may still close the page, so
   * the answer counts without it, but neither for whoever has logged in since nor in the midst of a measurement.
   */
  protected submitForGood(send: () => Promise<ApiResult>, react: (answer: ApiResult) => void) {
    const session = currentSession()
    const sendAndReact = async () => {
      const answer = await send()
      afterMeasuring(() => session === currentSession() && react(answer))
    }
    return this.submit(() => whileLoading(sendAndReact, { allowBack: false }))
  }
}
