import type { JsonObject } from '../api'
import { definePage, type PageDefinition } from './Page'

/** What stands above all those who open it. `src/app` says at its start where that is. */
interface Above {
  loginPage: PageDefinition<void, void>['load']
  homePage: PageDefinition<{ tab: number }, void>['load']
  messageCentrePage: PageDefinition<void, void>['load']
  openAdvert: (target: JsonObject, onResult: () => void) => unknown
}
let above: Above

export function setAppPages(pages: Above) {
  above = pages
}

export const LoginPage = definePage('LoginPage', async () => above.loginPage())

/** The home shell on one of its tabs. */
export const HomePage = definePage<{ tab: number }>('HomePage', async () => above.homePage())

/** What is new for the user: in the community, and by kinds of message. */
export const MessageCentrePage = definePage('MessageCentrePage', async () => above.messageCentrePage())

/** Opens what a web page advertises: it names that as messages do. */
export const openAdvert: Above['openAdvert'] = (...target) => above.openAdvert(...target)
