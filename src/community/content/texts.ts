/** Elements that can stand alone, or the end of any: nobody types these by chance. */
const markup = /<(p|br|img|div|section|table|ul|ol|h[1-6]|video)(\s[^<>]*)?\/?>|<\/[a-z][a-z0-9]*\s*>/i

/**
 * Whether a text was written as HTML. What users type isn't, and as HTML it would lose its line breaks and all that follows
 * a "<".
 */
export const isHtml = (text: string): boolean => markup.test(text)

/** What editors write by name. */
const characters = new Map([
  ['nbsp', ' '],
  ['lt', '<'],
  ['gt', '>'],
  ['quot', '"'],
  ['amp', '&'],
  ['ldquo', '“'],
  ['rdquo', '”'],
  ['lsquo', '‘'],
  ['rsquo', '’'],
  ['hellip', '…'],
  ['mdash', '—'],
  ['ndash', '–'],
  ['middot', '·'],
  ['times', '×'],
  ['deg', '°'],
  ['le', '≤'],
  ['ge', '≥'],
])

function characterOf(entity: string, name: string): string {
  if (!name.startsWith('#')) return characters.get(name) ?? entity
  const code = Number(name.slice(1).replace(/^x/i, '0x'))
  return code <= 0x10ffff ? String.fromCodePoint(code) : '\ufffd'
}

/** What a text says, without the elements and entities of HTML. */
export function plainText(text = ''): string {
  if (!isHtml(text)) return text
  return (
    text
      // As for a browser, one that has no end takes all the rest.
      .replace(/<(style|script)\b.*?(<\/\1\s*>|$)/gis, '')
      .replace(/<br\b[^<>]*>|<\/(p|div|li|h[1-6])\s*>/gi, '\n')
      .replace(/<\/?[a-z][^<>]*>/gi, '')
      .replace(/&(#\d+|#x[\da-f]+|\w+);/gi, characterOf)
      .trim()
  )
}
