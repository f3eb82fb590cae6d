export { invitationLinkRule } from './commands'
export { openLinkedPage } from './openLinkedPage'
export { WebFrame, type WebFrameProps } from './WebFrame'
