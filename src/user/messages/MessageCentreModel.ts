import { PageModel } from '../../app/navigation/Page'

export class MessageCentreModel extends PageModel<undefined> {}
