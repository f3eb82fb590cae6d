import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PagedList } from '../../ui/lists/PagedList'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { type DoctorComment, fetchDoctorComments } from './DoctorComment'
import { DoctorCommentRow } from './DoctorCommentRow'
import styles from './DoctorCommentsPage.module.css'

const PAGE_SIZE = 20

class DoctorComments extends PagedListModel<DoctorComment> {
  constructor(private readonly doctorId: string) {
    super()
  }

  protected async loadPage(page: number) {
    const { comments, total } = await fetchDoctorComments(this.doctorId, page, PAGE_SIZE, this.signal)
    return { items: comments, complete: (page - 1) * PAGE_SIZE + comments.length >= total }
  }
}

class DoctorCommentsModel extends PageModel<{ doctorId: string }> {
  readonly comments = this.part(new DoctorComments(this.args.doctorId))

  override start() {
    this.comments.initData()
  }
}

function DoctorCommentsPage({ model }: { model: DoctorCommentsModel }) {
  return (
    <PageFrame title="评论列表" onBack={() => model.back()} background="#fff" ownScroll>
      <PagedList model={model.comments} className={styles.comments} emptyText="暂无数据">
        {(comment) => (
          <li key={`${comment.nickname} ${comment.date}`}>
            <DoctorCommentRow comment={comment} />
          </li>
        )}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(DoctorCommentsModel, DoctorCommentsPage)
