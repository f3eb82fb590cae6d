export { HtmlContent } from './HtmlContent'
