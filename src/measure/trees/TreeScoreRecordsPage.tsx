import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class TreeScoreRecordsPageModel extends PageModel<{ selectLevel: number; unLockLevel: number }> {}

function TreeScoreRecordsPage({ model }: { model: TreeScoreRecordsPageModel }) {
  return (
    <PageFrame title="成绩" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(TreeScoreRecordsPageModel, TreeScoreRecordsPage)
