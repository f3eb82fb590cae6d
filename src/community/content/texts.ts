/** Elements that can stand alone, or the end of any: nobody types these by chance. */
const markup = /<(p|br|img|div|section|table|ul|ol|h[1-6]|video)(\s[^<>]*)?\/?>|<\/[a-z][a-z0-9]*\s*>/i

/**
 * Whether a text was written as HTML. What users type isn't, and as HTML it would lose its line breaks and all that follows
 * a "<".
 */
export const isHtml = (text: string): boolean => markup.test(text)

const characters: Record<string, string> = { nbsp: ' ', lt: '<', gt: '>', quot: '"', amp: '&' }

/** What a text says, without the elements and entities of HTML. */
export function plainText(text = ''): string {
  if (!isHtml(text)) return text
  return text
    .replace(/<(style|script)\b.*?<\/\1\s*>/gis, '')
    .replace(/<br\b[^<>]*>|<\/(p|div|li|h[1-6])\s*>/gi, '\n')
    .replace(/<\/?[a-z][^<>]*>/gi, '')
    .replace(/&(\w+);/g, (entity, name: string) => characters[name.toLowerCase()] ?? entity)
    .replace(/&#(\d+);/g, (_, code: string) => String.fromCodePoint(Number(code)))
    .trim()
}
