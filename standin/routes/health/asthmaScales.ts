/*
 * Offers a fixed list of questionnaires, serves each as an HTML form and takes in what the form
 * posts. A post only records that this person has filled in this type; the answers themselves are
 * not kept. That record turns the status from waiting to done, which also lowers the count that
 * getquestionnairenew reports.
 */
import { html } from 'hono/html'
import type { Api } from '../../api'
import { text, wholeNumber } from '../../fields'
import { personOf } from '../../health/reports'
import { webPage } from '../../media/webPages'
import { ok } from '../../reply'

/**
 * The status of a questionnaire still to be filled in. Any other gets 1, also for people without
 * asthma.
 */
const WAITING = 2

/** Questionnaires on asthma. The doctor of somebody with asthma waits for them. */
export function asthmaScaleRoutes(api: Api): void {
  // Holds keys of person and type, such as "12 1" for person 12 and the first questionnaire. It
  // lives in memory with these routes and is not part of api.state.
  const filledIn = new Set<string>()
  const scalesOf = (personId: unknown) =>
    scales.map(({ name }, at) => {
      // The type is the position in scales, counted from 1. Reordering that list would change
      // which questionnaire a type means.
      const type = at + 1
      const isAwaited = personOf(api.state, personId)?.asthma && !filledIn.has(`${personId} ${type}`)
      return { name, type, status: isAwaited ? WAITING : 1 }
    })

  api.get('dudiraz/questionnaire/getquestionnairelist', ({ data }) => ({
    ...ok(),
    result: scalesOf(data.jzrid),
  }))

  api.get('dudiraz/questionnaire/getquestionnairenew', ({ data }) => {
    const count = scalesOf(data.jzrid).filter(({ status }) => status === WAITING).length
    // Nine o'clock today in local time. setHours answers milliseconds, and as it also clears
    // seconds and milliseconds, dividing by 1000 gives whole seconds.
    const today = new Date().setHours(9, 0, 0, 0)
    return ok(count ? { count, time: today / 1000 } : null)
  })

  api.open.get('dudiraz/questionnaire/questionnairedetail', ({ data }) => {
    // Type 1 is the first entry. Type 0, or one past the end, finds nothing and gets a page that
    // says so.
    const scale = scales[wholeNumber(data.type) - 1]
    if (!scale) return webPage('评估量表', '<p>未找到该量表</p>')
    return webPage(scale.name, String(form(scale, text(data.type), text(data.jzrid))))
  })

  api.open.post('dudiraz/questionnaire/questionnairedetail', ({ data }) => {
    // Builds the same key as scalesOf does. Posting twice changes nothing, as a set keeps a key
    // once.
    filledIn.add(`${data.jzrid} ${data.type}`)
    return ok()
  })
}

const scales = [
  {
    name: '哮喘控制测试（ACT）',
    questions: ['过去4周，哮喘有多少时间妨碍您的日常活动？', '过去4周，您有多少次呼吸困难？'],
  },
  { name: '哮喘控制问卷（ACQ）', questions: ['过去1周，您平均每晚因哮喘醒来几次？'] },
  { name: '哮喘生活质量问卷（AQLQ）', questions: ['过去2周，哮喘让您在运动时受到多大限制？'] },
]

const answers = ['没有', '有时', '经常', '一直']

/**
 * The script posts to the page's path without its query, so the hidden fields have to carry the
 * type and the person. Each question has its own radio group, answer0, answer1 and so on, and
 * required keeps the form from being sent with a question left open.
 */
const form = ({ name, questions }: (typeof scales)[number], type: string, personId: string) =>
  html`<script>
  async function save(event) {
    event.preventDefault()
    await fetch(location.pathname, { method: 'POST', body: new FormData(event.target) })
    document.body.textContent = '已提交，谢谢！您的医生会看到结果。'
    send('tovu://save/success')
  }
</script>
<h3 style="word-break: keep-all">${name}</h3>
<form onsubmit="save(event)">
<input type="hidden" name="type" value="${type}"><input type="hidden" name="jzrid" value="${personId}">
${questions.map(
  (question, at) => html`<p>${question}</p>
${answers.map((answer) => html`<p><label><input type="radio" required name="answer${at}" value="${answer}"> ${answer}</label></p>`)}`,
)}
<button>提交</button></form>`
