import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { config } from '../../platform/config'
import { showToast } from '../../ui/overlays/toast'
import { WebFrame } from './WebFrame'

class BorgScaleWebModel extends PageModel<{ borgId: number }> {
  readonly url = `${config.apiHost}partner/r4pulm/borg?borg_id=${this.args.borgId}`

  /** Only the scale itself closes the page, once it has been answered. */
  override back() {
    showToast('请完成Borg评分表')
  }

  readonly onCommand = (command: string, parameters: URLSearchParams) => {
    if (command === 'tovu://webview/close' && parameters.size === 0) this.close()
  }
}

function BorgScaleWebPage({ model }: { model: BorgScaleWebModel }) {
  return (
    <PageFrame title="Borg评分" onBack={() => model.back()} ownScroll>
      <WebFrame url={model.url} title="Borg评分" onCommand={model.onCommand} />
    </PageFrame>
  )
}

export default pageModule(BorgScaleWebModel, BorgScaleWebPage)
