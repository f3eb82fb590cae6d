/**
 * Web pages within the app: a `GeneralWebPage` is one by itself, a `WebFrame` stands on another page. What anybody may have
 * linked is opened with `openLinkedPage`.
 */
export { invitationLinkRule } from './commands'
export { openLinkedPage } from './openLinkedPage'
export { WebFrame } from './WebFrame'
