export { invitationLinkRule } from './commands'
export { openLinkedPage } from './openLinkedPage'
export { WebFrame } from './WebFrame'
