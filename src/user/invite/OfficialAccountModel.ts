import { PageModel } from '../../app/navigation/Page'

export class OfficialAccountModel extends PageModel<undefined> {}
