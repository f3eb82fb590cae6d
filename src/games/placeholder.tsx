import { PageModel, type PageModule, pageModule } from '../app/navigation/Page'
import { PageFrame } from '../app/navigation/PageFrame'

// biome-ignore lint/suspicious/noExplicitAny: goes once all pages are there
type AnyModule = PageModule<any, any>

/** In the making. */
export const placeholder = (title: string): AnyModule =>
  pageModule(PageModel<void, void>, ({ model }) => (
    <PageFrame title={title} onBack={() => model.back()}>
      …
    </PageFrame>
  )) as AnyModule
