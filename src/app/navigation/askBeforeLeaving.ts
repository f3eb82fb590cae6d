import { askUser } from '../../ui/overlays/appDialog'
import type { PageModel } from './Page'

/** What `back` does on a page on which something may have been begun that would be lost. */
export async function askBeforeLeaving<Args, Result>(page: PageModel<Args, Result>) {
  if (!page.isBegun || (await askUser({ title: '提示', message: '是否退出当前页面' }))) page.close()
}
