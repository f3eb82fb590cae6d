let dictionary: Intl.Segmenter | undefined

/** Chinese is written without spaces: where its words begin, only a dictionary knows. */
export function wordsOf(text: string): string[] {
  if (text.length < 4 || !/[\u4e00-\u9fff]/.test(text)) return [text]
  dictionary ??= new Intl.Segmenter('zh', { granularity: 'word' })
  const words = ['']
  let mayEnd = false
  for (const { segment, isWordLike = false } of dictionary.segment(text)) {
    // Particles come as single letters, and so do the words that it doesn't know. Figures keep their unit.
    const before = words.at(-1)!
    const begins = /^\D{2}/.test(segment) || before.endsWith('的') || /\d\D+\d+$/.test(before + segment)
    if (mayEnd && isWordLike && begins) words.push(segment)
    else words[words.length - 1] += segment
    mayEnd = isWordLike && !/[\d肺第]$|^[一二三四五六七八九十两]$/.test(segment)
  }
  return words
}

/**
 * Opening the dictionary holds up a slow phone for a tenth of a second, but only once: all threads share what the browser
 * finds out for that. A worker does it before a text is in need of it.
 */
export const prepareDictionary = () =>
  new Worker(new URL('./dictionary.worker.ts', import.meta.url), { type: 'module' })
