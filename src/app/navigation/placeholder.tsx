import { PageModel, pageModule } from './Page'
import { PageFrame } from './PageFrame'

/** Holds the place of a page that is just being built. */
export const placeholderPage = (title: string) =>
  // biome-ignore lint/suspicious/noExplicitAny: takes the place of any page
  pageModule(PageModel<any, any>, ({ model }) => (
    <PageFrame title={title} onBack={() => model.back()}>
      {null}
    </PageFrame>
  ))
