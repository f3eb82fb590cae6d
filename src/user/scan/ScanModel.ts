import { PageModel } from '../../app/navigation/Page'

export class ScanModel extends PageModel<undefined, string> {}
