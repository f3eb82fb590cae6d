import type { ApiResult } from '../api'
import { lookupText } from '../platform/texts'
import { SlideCheckResult } from '../session/events'
import { BaseModel } from '../ui/BaseModel'
import { whileLoading } from '../ui/overlays/loading'
import { showToast } from '../ui/overlays/toast'
import { checks } from './form/checks'
import type { PassedCheck } from './requests'

const WAIT_BETWEEN_CODES = 60
const CHECK_NEEDED = [414, 415]

interface SmsCodeOptions {
  phone: () => string
  request: (phone: string, check?: PassedCheck) => Promise<ApiResult>
  /** Whether the page can show the person-machine check when the back end asks for it. */
  canCheck: boolean
}

/** Asks for an SMS code: once in a minute, and after a person-machine check where the back end wants one. */
export class SmsCodeFlow extends BaseModel {
  countdown = 0
  checkShown = false
  private passedCheck?: PassedCheck
  private answer = Promise.resolve()

  constructor(private readonly options: SmsCodeOptions) {
    super()
    this.on(SlideCheckResult, ({ token, sig }) => {
      this.after(500, () => this.checkPassed({ token, sig }))
    })
  }

  /** Who has stopped waiting and asks again waits for the same answer. */
  async send() {
    if (this.countdown > 0) return
    if (this.viewState !== 'busy') {
      const phone = this.options.phone()
      const error = checks.phone(phone)
      if (error) return showToast(error)
      this.answer = this.request(phone)
    }
    await (this.options.canCheck ? this.answer : whileLoading(this.answer))
  }

  private async request(phone: string) {
    this.setBusy()
    const result = await this.options.request(phone, this.passedCheck)
    if (this.disposed) return
    this.setIdle()
    if (result.ok) {
      showToast(lookupText('yanzhengmafasong'))
      this.countDown(WAIT_BETWEEN_CODES, (left) => {
        this.countdown = left
        this.notify()
      })
    } else if (this.options.canCheck && CHECK_NEEDED.includes(result.code ?? 0)) {
      this.checkShown = true
      this.notify()
    } else {
      showToast(result.refusal)
    }
  }

  /** The result may stem from a page above this one: only who asked for the check sends again. */
  private checkPassed(check: PassedCheck) {
    this.passedCheck = check
    if (!this.checkShown) return
    this.checkShown = false
    this.notify()
    this.send()
  }
}
