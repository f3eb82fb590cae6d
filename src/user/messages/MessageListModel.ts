import { PageModel } from '../../app/navigation/Page'

export class MessageListModel extends PageModel<{ kind: string; title: string }> {}
