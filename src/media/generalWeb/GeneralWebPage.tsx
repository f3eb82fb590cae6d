/*
 * Shows one web page from the model's `args`, with the app's title bar around it unless
 * `noTitleBar` is set.
 */
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { useModel } from '../../ui/useModel'
import type { GeneralWebArgs } from '../pages'
import { WebFrame } from '../web'
import { GeneralWebModel } from './GeneralWebModel'

function GeneralWebPage({ model }: { model: GeneralWebModel }) {
  const { loads, args } = useModel(model)
  const { url, title, hideTitle, noTitleBar } = args
  // A changed `loads` gives the frame another key, so React mounts a new one even where the
  // address stays the same.
  const frame = <WebFrame key={loads} url={url} title={title || '网页'} onCommand={model.onCommand} />
  if (noTitleBar) return frame
  return (
    <PageFrame title={hideTitle ? '' : title} onBack={() => model.back()} ownScroll>
      {frame}
    </PageFrame>
  )
}

export default pageModule(GeneralWebModel<GeneralWebArgs>, GeneralWebPage)
