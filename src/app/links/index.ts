/** Loaded after the home shell is seen: links can lead to every page. */
export { startLinkListening } from './incomingLinks'
export { announceNews } from './messageNews'
export { navigateToPageWithShareType } from './navigateToPageWithShareType'
