import { PageModel } from '../../app/navigation/Page'
import type { AccountRecord } from '../settings/AccountRecord'

export class RealNameAuthModel extends PageModel<{ record: AccountRecord }, true> {}
