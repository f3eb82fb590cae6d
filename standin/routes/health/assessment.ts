/*
 * Builds one HTML page from the reports that share a group key. The shortened token leads to a
 * session and its user, the group key to the reports, and the first report to the person measured.
 * Only if that person belongs to that user do assess and testFigures supply the score, the wording
 * and the table rows. Otherwise a page says that no report was found.
 */
import { html } from 'hono/html'
import type { Api } from '../../api'
import { text } from '../../fields'
import { assess, testFigures } from '../../health/assessment'
import { isTest, personOf } from '../../health/reports'
import { webPage } from '../../media/webPages'

/** The assessment of a lung-function test, a web page for whoever measured it. */
export function assessmentRoutes(api: Api): void {
  const { state } = api

  // Web pages know the user by the token without its first seven characters.
  const userOf = (webToken: string) =>
    [...state.sessions].find(([token]) => webToken && token.slice(7) === webToken)?.[1].user

  api.open.get('service/service/record', ({ data }) => {
    // An empty token finds nobody, because userOf checks for it before comparing. The user is then
    // undefined.
    const user = userOf(text(data.token))
    const groupKey = text(data.group_key)
    // The reports keep the order of state.reports: the first one decides the person, the last one
    // gives the time shown.
    const test = state.reports.filter((report) => isTest(report) && report.body.group_key === groupKey)
    const person = personOf(state, test[0]?.personId)
    // An unknown key and somebody else's report get the same answer. Without a person the
    // comparison fails too, so the lines below have both a person and at least one report.
    if (!user || !groupKey || person?.user_id !== user.id)
      return webPage('肺功能评估报告', `<p>未找到该报告</p>${links}`)

    const { score, words, lungAge } = assess(test, person)
    const rows = testFigures(test, person).map(
      ({ field, unit, test, ref }) =>
        html`<tr><th>${field} <small>${unit}</small></th><td>${test}</td><td>${ref}</td></tr>`,
    )
    const body = html`
<p>${person.name} · ${test.at(-1)?.time}</p>
<h2>${words}</h2>
<p>优于${score}%的参与者，肺年龄${lungAge}岁。</p>
<table><tr><th>指标</th><th>实测值</th><th>预计值</th></tr>${rows}</table>`
    return webPage('肺功能评估报告', `${style}${body}${links}`)
  })
}

const style = `<style>
  h2 { margin: 8px 0; font-size: 18px }
  table { width: 100%; margin: 16px 0; border-collapse: collapse }
  th, td { padding: 8px 0 8px 12px; border-bottom: 1px solid #eee; text-align: end; font-weight: 400;
    word-break: keep-all }
  th:first-child { padding-left: 0; text-align: start }
  small { color: #666 }
</style>`

const links = `<button onclick="send('tovu://report/test')">重新测试</button>
<button onclick="send('js:/tovu?type=report')">关闭报告</button>`
