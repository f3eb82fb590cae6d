import { expect, test } from 'vitest'
import type { AnyCard, ChatMessage } from './ChatMessage'
import { timeLabels } from './timeLabels'

/** "text 08:05:30" is a message of today, "picture 2025-12-31 08:05" one of another day. */
function messageOf(line: string): ChatMessage<AnyCard> {
  const [kind = '', ...moment] = line.split(' ')
  const time = new Date([...(moment.length > 1 ? [] : ['2026-03-09']), ...moment].join(' ')).getTime()
  return { id: line, isOwn: false, time, content: { kind } }
}

test.each([
  [
    'the first message, and who comes after more than a minute',
    ['text 08:05:00', 'text 08:06:00', 'text 08:07:00.001'],
    ['08:05', '', '08:07'],
  ],
  [
    'the gap to the message before, not to the last label',
    ['text 08:05:00', 'text 08:05:50', 'text 08:06:40'],
    ['08:05', '', ''],
  ],
  ['notices, always', ['text 08:05:00', 'notice 08:05:10', 'text 08:05:20'], ['08:05', '08:05', '']],
  ['nothing of unknown messages', ['text 08:05:00', 'unknown 10:00', 'text 08:05:20'], ['08:05', '', '']],
  [
    'other days and years',
    ['text 2025-12-31 23:59', 'text 2026-01-01 00:01', 'text 00:00'],
    ['2025年12月31日', '01月01日', '00:00'],
  ],
  ['a clock that was set back', ['text 08:05:00', 'text 08:03:00'], ['08:05', '08:03']],
])('labels %s', (_, lines, labels) => {
  const now = new Date(2026, 2, 9, 12)
  expect(timeLabels(lines.map(messageOf), { now }).map((label) => label ?? '')).toEqual(labels)
})

test('pictures, and videos, compare only with their like where the chat wants that', () => {
  const messages = [
    'text 08:05:00',
    'picture 08:05:10',
    'video 08:05:20',
    'text 08:05:30',
    'picture 08:05:40',
  ].map(messageOf)
  const now = new Date(2026, 2, 9, 12)
  expect(timeLabels(messages, { now, mediaApart: true })).toEqual([
    '08:05',
    '08:05',
    '08:05',
    undefined,
    undefined,
  ])
  expect(timeLabels(messages, { now })).toEqual(['08:05', undefined, undefined, undefined, undefined])
})
