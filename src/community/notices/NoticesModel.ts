import { apiGet, recordsOf } from '../../api'
import { type Page, PageModel } from '../../navigation/Page'
import { ListAboutContentModel } from '../content/ContentListModel'
import type { Notice, NoticeKind } from './noticeKinds'

class NoticeListModel extends ListAboutContentModel<Notice> {
  constructor(private readonly kind: NoticeKind) {
    super()
  }

  protected async loadPage(page: number) {
    const { path, record } = this.kind
    return recordsOf<Notice>(await apiGet(path, { page, pagecount: 20 }, { signal: this.signal }), record)
  }
}

/** What others did about the user's articles and videos. */
export class NoticesModel extends PageModel {
  readonly list: NoticeListModel

  constructor(
    page: Page<void, void>,
    readonly kind: NoticeKind,
  ) {
    super(page)
    this.list = this.part(new NoticeListModel(kind))
  }

  override start() {
    this.list.initData()
  }
}
