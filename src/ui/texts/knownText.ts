/** A text that says something: records read what the back end leaves out as the word "null". */
export function knownText(value?: string | null): string | undefined {
  const text = value?.trim()
  return text && text !== 'null' ? text : undefined
}
