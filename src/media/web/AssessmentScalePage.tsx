import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { askUser } from '../../ui/overlays/appDialog'
import { WebFrame } from './WebFrame'

class AssessmentScaleModel extends PageModel<{ url: string }> {
  private unfinished = true

  readonly onCommand = (command: string) => {
    if (command.startsWith('tovu://save/success')) this.unfinished = false
  }

  /** The page's own button asks first; the back key closes the page at once. */
  async leave() {
    const leaves =
      !this.unfinished ||
      (await askUser({ message: '问卷未完成，确定要退出吗？', confirmText: '退出', cancelText: '取消' }))
    if (leaves) this.close()
  }
}

function AssessmentScalePage({ model }: { model: AssessmentScaleModel }) {
  return (
    <PageFrame title="评估量表" onBack={() => model.leave()} ownScroll>
      <WebFrame url={model.args.url} title="评估量表" onCommand={model.onCommand} />
    </PageFrame>
  )
}

export default pageModule(AssessmentScaleModel, AssessmentScalePage)
