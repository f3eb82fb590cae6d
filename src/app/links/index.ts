/**
 * Where messages and links lead. `targets.ts` has all such pages by name, with the number that the back end calls each by;
 * `messageMeanings.ts` says which of them a message is about. A page that they lead to also gets its link on the stand-in's
 * page of all services, in `standin/services.ts`, and a message in `standin/sampleMessages.ts`. Pages with a named route
 * stand in `src/app/routes.ts`.
 *
 * Loaded after the home shell is seen: links can lead to every page.
 */

export { announceNews } from './announceNews'
export { startLinkListening } from './incomingLinks'
export { navigateToPageWithShareType } from './navigateToPageWithShareType'
