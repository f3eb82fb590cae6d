export { askConsent, type ConsentOptions } from './askConsent'
export { HtmlContent } from './HtmlContent'
