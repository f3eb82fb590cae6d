import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import type { GeneralWebArgs } from '../pages'
import { WebFrame } from './WebFrame'

class GeneralWebModel extends PageModel<GeneralWebArgs> {
  readonly onCommand = (command: string, parameters: URLSearchParams) => {
    console.log(command, String(parameters))
  }
}

function GeneralWebPage({ model }: { model: GeneralWebModel }) {
  const { url, title } = model.args
  return (
    <PageFrame title={title} onBack={() => model.back()} ownScroll>
      <WebFrame url={url} title={title} onCommand={model.onCommand} />
    </PageFrame>
  )
}

export default pageModule(GeneralWebModel, GeneralWebPage)
