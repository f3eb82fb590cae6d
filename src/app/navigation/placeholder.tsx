import { notAvailable } from './notAvailable'
import { PageModel, pageModule } from './Page'
import { PageFrame } from './PageFrame'

/** Stands for a page until it is built. */
// biome-ignore lint/suspicious/noExplicitAny: it stands for any page
export const placeholderPage = (title: string): any =>
  pageModule(PageModel<unknown, unknown>, ({ model }) => (
    <PageFrame title={title} onBack={() => model.back()}>
      {notAvailable}
    </PageFrame>
  ))
