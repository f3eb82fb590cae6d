import { PageModel } from '../../app/navigation/Page'
import type { AccountRecord } from '../settings/AccountRecord'

export class PersonalIntroModel extends PageModel<{ record: AccountRecord }, string> {}
