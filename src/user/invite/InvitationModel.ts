import { PageModel } from '../../app/navigation/Page'

export class InvitationModel extends PageModel<undefined> {}
