import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { config } from '../../platform/config'
import { showToast } from '../../ui/overlays/toast'
import { WebFrame } from './WebFrame'

class BorgScaleWebModel extends PageModel<{ borgId: number }, true> {
  readonly url = `${config.apiHost}partner/r4pulm/borg?borg_id=${this.args.borgId}`
  private canAnswer = false

  /** Only the scale itself closes the page, once it has been answered. Where it can't be loaded, nobody is held. */
  override back() {
    if (this.canAnswer) showToast('请完成Borg评分表')
    else this.close()
  }

  readonly onLoad = (loaded: boolean) => {
    this.canAnswer = loaded
  }

  readonly onCommand = (command: string, parameters: URLSearchParams) => {
    if (command === 'tovu://webview/close' && parameters.size === 0) this.close(true)
  }
}

function BorgScaleWebPage({ model }: { model: BorgScaleWebModel }) {
  return (
    <PageFrame title="Borg评分" onBack={() => model.back()} ownScroll>
      <WebFrame url={model.url} title="Borg评分" onCommand={model.onCommand} onLoad={model.onLoad} />
    </PageFrame>
  )
}

export default pageModule(BorgScaleWebModel, BorgScaleWebPage)
