/*
 * Pins down the rules for a question's state, for what is shown of its asker, and for the form
 * that asks it. Questions are read through TribeQuestion.fromJson first, so the expectations cover
 * the reading and the rule together. The clock stands still at noon, which gives the time texts a
 * fixed meaning and lets one test move time on by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { TribeQuestion } from '../content/TribeQuestion'
import { askerDetails, shownAsker } from './askers'
import { type QuestionForm, questionBody, questionProblem, rewardChoices, rewardText } from './QuestionForm'
import { offersToAskAgain, questionState } from './questionState'

const MINUTE = 60_000
// Vitest runs the returned function after each test, so the real clock is back before the next one
// sets its own.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-09T12:00:00') })
  return () => vi.useRealTimers()
})

/**
 * One minute before the frozen noon, and fifteen minutes after it.
 */
const past = '2026-03-09 11:59:00'
const ahead = '2026-03-09 12:15:00'
/**
 * The answer_state of 1 ends the review. Rows that leave it out count as under review, so an empty
 * answer there wouldn't be taken for a removed one.
 */
const answered = { answer_time: past, answer_state: 1 }

// After the question come its state in lists and on its page, then whether asking again is offered
// in each. With order_state 5 the two differ: the list says 0 because pay_time has passed, while
// the page ignores the closed order, sees end_time still ahead and says 1.
test.each([
  // What's unpaid comes first, whatever else is known.
  [{ order_state: 0, reward: 9.9, pay_time: ahead }, -1, -1, false, false],
  [{ order_state: 0, reward: 9.9 }, -1, -1, false, false],
  [{ order_state: 0, reward: 9.9, pay_time: past }, 0, 0, true, true],
  [{ order_state: 5, reward: 9.9, pay_time: past, end_time: ahead }, 0, 1, true, false],
  [{ order_state: 0, reward: 0, end_time: ahead }, 1, 1, false, false],
  [{ order_state: 1, reward: 20, pay_time: past, end_time: past }, 3, 3, true, true],
  [{ end_time: '' }, 1, 1, false, false],
  [{ end_time: '明天' }, 1, 1, false, false],
  [{ answer_time: past, answer: '可以' }, 2, 2, false, false],
  [{ ...answered, answer: '可以' }, 2, 2, false, false],
  [{ ...answered, audio_url: '/a.wav' }, 2, 2, false, false],
  [{ ...answered, answer: '' }, 2, 2, true, true],
])('%j is in state %i in lists and %i on its page', (question, inList, onPage, againInList, againOnPage) => {
  const read = TribeQuestion.fromJson(question)
  expect([questionState(read, 'list'), questionState(read, 'detail')]).toEqual([inList, onPage])
  expect([offersToAskAgain(read, 'list'), offersToAskAgain(read, 'detail')]).toEqual([
    againInList,
    againOnPage,
  ])
})

test('a deadline that passes shows by itself', () => {
  const question = TribeQuestion.fromJson({ order_state: 0, reward: 5, pay_time: ahead })
  // This lands exactly on 12:15:00, which doesn't count as passed because the comparison is a
  // strict one; the second added below tips the state from -1 to 0.
  vi.advanceTimersByTime(15 * MINUTE)
  expect(questionState(question, 'list')).toBe(-1)
  vi.advanceTimersByTime(1000)
  expect(questionState(question, 'list')).toBe(0)
})

const asked = { user_id: 7, age: 62, sex: 1, user: { nickname: '小满' } }

// User 1 is a stranger and user 7 the asker, who still sees their own name on an anonymous
// question. In the last row name and age are missing and drop out of the details without leaving
// blanks, and sex 2 gives 女.
test.each([
  [{ ...asked, anonymous: 0 }, 1, '小满', '小满 男 62岁'],
  [{ ...asked, anonymous: 1 }, 1, '匿名提问', '匿名 男 62岁'],
  [{ ...asked, anonymous: 1 }, 7, '小满', '小满 男 62岁'],
  [{ user_id: 7, sex: 2 }, 1, '', '女'],
])('of %j the user %i sees "%s" and "%s"', (question, viewer, name, details) => {
  const read = TribeQuestion.fromJson(question)
  expect(shownAsker(read, viewer).name).toBe(name)
  expect(askerDetails(read, viewer)).toBe(details)
})

/**
 * Valid as it stands: a single space is enough for the text, and an age with a leading zero is
 * still a whole number.
 */
const form: QuestionForm = {
  tribeId: 301,
  doctorId: '801',
  title: '能跑步吗？',
  text: ' ',
  age: '08',
  sex: 2,
  visible: 1,
  anonymous: false,
  reward: 5,
  images: [],
}

// Where several things are missing only the first is reported, in the order age, title, text: the
// second row lacks age and title and hears of the age.
test.each([
  [{}, undefined],
  [{ age: '', title: '' }, '请输入年龄'],
  [{ age: '八' }, '年龄必须是整数'],
  [{ title: '', text: '' }, '请输入标题'],
  [{ text: '' }, '请输入内容'],
])('a form with %j lacks %s', (changes, problem) => {
  expect(questionProblem({ ...form, ...changes })).toBe(problem)
})

test('pictures are named only where there are some', () => {
  // What remains in same goes out under its own names; text, doctorId and tribeId are renamed, and
  // images become one text joined by commas, or no field at all.
  const { images, text, doctorId, tribeId, ...same } = form
  const body = { ...same, tribe_id: 301, doctor_id: '801', introtext: ' ' }
  expect(questionBody(form)).toEqual(body)
  expect(questionBody({ ...form, images: ['a.png', 'b.png'] })).toEqual({ ...body, img: 'a.png,b.png' })
})

test('rewards of several amounts are not offered', () => {
  // Five options make four choices: '5,10' is left out, while '随意', which is no number, becomes a
  // reward of 0.
  const options = ['0', '5', '9.9', '5,10', '随意'].map((value) => ({ value }))
  expect(rewardChoices(options)).toEqual([
    { reward: 0, label: '不悬赏' },
    { reward: 5, label: '5元' },
    { reward: 9.9, label: '9.9元' },
    { reward: 0, label: '不悬赏' },
  ])
  expect([0, 5, 9.9].map(rewardText)).toEqual(['不悬赏', '5.0元', '9.9元'])
})
