export { acceptsClause, type ConsentOptions } from './acceptsClause'
export { HtmlContent } from './HtmlContent'
