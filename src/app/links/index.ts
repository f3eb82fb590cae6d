/**
 * Where messages and links lead. `messageMeanings.ts` is the one table that says what a message is about: it gives a type
 * with its values, and `navigateToPageWithShareType` has the page for each type. A page that they lead to also gets its
 * link on the stand-in's page of all services, in `standin/services.ts`, and a message in `standin/sampleMessages.ts`.
 * Pages with a named route stand in `src/app/routes.ts`.
 *
 * Loaded after the home shell is seen: links can lead to every page.
 */

export { announceNews } from './announceNews'
export { startLinkListening } from './incomingLinks'
export { navigateToPageWithShareType } from './navigateToPageWithShareType'
