export { invitationLinkRule } from './commands'
export { WebFrame, type WebFrameProps } from './WebFrame'
