/*
 * Gets the manual and its viewer at the same time, opens the one with the other and keeps which
 * page is read. `load` serves the start and another try alike.
 */
import type { PDFPageProxy } from 'pdfjs-dist'
import { PageModel } from '../../navigation/Page'
import { lookupText } from '../../platform/texts'
import { UserError } from '../../platform/UserError'
import { fetchManual, forgetManual } from './fetchManual'

export class ProductManualModel extends PageModel {
  /** In percent, while the manual comes from the network. */
  progress?: number
  pages: readonly PDFPageProxy[] = []
  /** The page that is read, counted from 0. */
  shownPage = 0

  override start() {
    this.load()
  }

  readonly load = () =>
    this.busyWhile(async () => {
      const [manual, { openPdf }] = await Promise.all([
        fetchManual((percent) => {
          this.progress = percent
          this.notify()
        }),
        loadViewer(),
      ])
      const { pages, close } = await openPdf(manual).catch(async (error) => {
        // Otherwise the next try would get the same unreadable file, which `fetchManual` hands out
        // for ten days.
        if (error.name === 'InvalidPDFException') await forgetManual()
        throw error
      })
      this.own(close)
      this.pages = pages
    })

  setPdfPage(page: number) {
    // Turning back from page 0 asks for -1, which finds no page and changes nothing. The same
    // check ends the round of scrolling and reporting.
    if (page === this.shownPage || !this.pages[page]) return
    this.shownPage = page
    this.notify()
  }
}

async function loadViewer() {
  try {
    const viewer = await import('./openPdf')
    await viewer.fetchWorker()
    return viewer
  } catch {
    throw new UserError(lookupText('wangluoqingqiucuowu'))
  }
}
