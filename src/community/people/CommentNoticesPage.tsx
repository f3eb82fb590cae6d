import { type Page, PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

// biome-ignore lint/suspicious/noExplicitAny: its page comes soon
type Model = PageModel<any, any>

function View({ model }: { model: Model }) {
  return (
    <PageFrame title="被评论" onBack={() => model.back()}>
      …
    </PageFrame>
  )
}

export default pageModule(PageModel as new (page: Page) => Model, View)
