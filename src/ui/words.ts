let dictionary: Intl.Segmenter | undefined

/** Chinese is written without spaces: where its words begin, only a dictionary knows. */
export function wordsOf(text: string): string[] {
  if (text.length < 4 || !/\p{Script=Han}/u.test(text)) return [text]
  dictionary ??= new Intl.Segmenter('zh', { granularity: 'word' })
  const words = ['']
  for (const { segment, isWordLike } of dictionary.segment(text)) {
    const last = words.at(-1)!
    // Particles come as single letters, and so do the words that it doesn't know. Figures keep their unit.
    const begins = /^\p{L}{2}/u.test(segment)
      ? /[^\P{L}肺第]$/u.test(last)
      : isWordLike && last.endsWith('的')
    if (begins) words.push(segment)
    else words[words.length - 1] += segment
  }
  return words
}

/**
 * Opening the dictionary holds up a slow phone for a tenth of a second, but only once: all threads share what the browser
 * finds out for that. A worker does it before a text is in need of it.
 */
export const prepareDictionary = () =>
  new Worker(new URL('./dictionary.worker.ts', import.meta.url), { type: 'module' })
