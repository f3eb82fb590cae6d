/*
 * Checks at a text scale of 2 that the titles of reports break between words and aren't cut off.
 * linesOf is sent into the browser, where it measures each letter and gives back the lines as they
 * are drawn.
 */
import { expect, test } from 'vitest'
import { account, heading, openService, serveApp } from './harness'

const app = serveApp()

test('however large the letters, a title goes on in the next line with a whole word', async () => {
  const { page } = await app.open({ ...account, textScale: 2 })
  await openService(page, '肺功能评估报告')
  const lines = await heading(page, '岚拓肺功能评估报告').evaluate(linesOf)
  expect(lines.length).toBeGreaterThan(1)
  // The lines are joined with a line break, so a word torn apart, such as 评 and 估 on two lines, is
  // no longer found.
  for (const word of ['岚拓', '肺功能', '评估', '报告']) expect(lines.join('\n')).toContain(word)
})

test('a title that names the patient is whole with the largest letters', async () => {
  const { page } = await app.open({ ...account, textScale: 2 })
  await openService(page, '振动正压通气报告')
  const title = heading(page, '林晓峰：振动正压通气报告')
  expect(await title.evaluate((box) => box.scrollHeight - box.clientHeight)).toBeLessThan(5)
})

/** Runs in the browser. */
function linesOf(element: Element): string[] {
  // Letters with the same top edge make up a line. A Map keeps the order in which keys were added,
  // so the lines come out in reading order.
  const lines = new Map<number, string>()
  const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
  const range = document.createRange()
  while (texts.nextNode()) {
    const { textContent } = texts.currentNode
    for (const [at, letter] of [...textContent!].entries()) {
      range.setStart(texts.currentNode, at)
      range.setEnd(texts.currentNode, at + 1)
      const { top } = range.getBoundingClientRect()
      lines.set(top, (lines.get(top) ?? '') + letter)
    }
  }
  return [...lines.values()]
}
