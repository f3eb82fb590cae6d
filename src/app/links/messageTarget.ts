import { type JsonObject, parseObject } from '../../api'
import { MessageInfo } from './MessageInfo'
import { type Meaning, meaningOf } from './messageMeanings'

/** Consultations, the community and questions: what names nothing of theirs is about nothing that anybody knows. */
const namingKinds = ['1', '4', '5']

export interface Subject extends Pick<Meaning, 'tab' | 'counter'> {
  /** Whether anybody knows what such a message is about, even if this one doesn't say enough of it. */
  isKnown: boolean
  /** What it's about, as the dispatcher takes it. */
  target?: JsonObject
}

/** Reads a row of the message centre, whose "desc" is the JSON text of its values, or the values of a link. */
export function subjectOf(row: JsonObject): Subject {
  const values = 'desc' in row ? parseObject(String(row.desc)) : row
  const message = new MessageInfo(values ?? {})
  const head = new MessageInfo(row)
  const kind = head.text('one_type')
  const meaning = meaningOf(kind, head.text('tow_type'), message)
  if (!meaning) return { isKnown: false }
  const { type, tab, counter } = meaning
  const target: JsonObject = { type }
  for (const [name, read] of Object.entries(meaning.values ?? {})) {
    const value = values && read(message)
    if (value === undefined) return { isKnown: !namingKinds.includes(kind) }
    target[name] = value
  }
  return { isKnown: true, target, tab, counter }
}

/** What a message opens, as `navigateToPageWithShareType` takes it, if it opens anything. */
export const messageTarget = (message: JsonObject): JsonObject | undefined => subjectOf(message).target
