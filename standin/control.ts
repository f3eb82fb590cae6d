import { Hono } from 'hono'
import { startSession, userByPhone } from './accounts'
import type { Fault, Faults } from './faults'
import { changeActionPlans } from './health/actionPlans'
import { changePrescriptions, type PrescriptionStage } from './health/prescriptions'
import { messageRecord, messagesOf, sendMessage } from './messages'
import { consultingRoom } from './room'
import { sampleMessages } from './sampleMessages'
import type { State } from './state'

interface Controls {
  /**
   * A function and not the state itself: handlers ask for it on each request, so they never hold
   * on to an object that has since been replaced.
   */
  state: () => State
  faults: Faults
  /** The document that the app asks for when the back end doesn't answer. */
  backupStatus: { code: number; message: string }
  reset: () => void
  cutSockets: () => void
}

/** The switches for tests and curious people, below "/standin/". */
export function controlPaths(controls: Controls): Hono {
  const app = new Hono()

  // `page` is declared further down. That works because the handler reads it on a request, when
  // the module has long been evaluated.
  app.get('/', (context) => context.html(page))
  // The room gets the function too, not a state fixed at this moment.
  app.route('/room', consultingRoom(controls.state))

  app.get('/faults', (context) => context.json(controls.faults.all()))
  app.post('/faults', async (context) => {
    const asked = await context.req.json<Partial<Fault>>()
    if (!asked.kind) return context.json({ error: 'kind is missing' }, 400)
    // Defaults come first, so that a path or number of times that was sent replaces them:
    // `{"kind":"lost"}` alone becomes a fault with an empty path and `times` null. `kind` is
    // repeated at the end because the check above narrowed only that property, not the whole of
    // `asked`.
    controls.faults.add({ path: '', times: null, ...asked, kind: asked.kind })
    return context.json(controls.faults.all())
  })
  app.delete('/faults', (context) => {
    controls.faults.clear()
    return context.json([])
  })

  app.get('/requests', (context) => {
    // Every path starts with the empty text, so without the parameter all requests are returned.
    const path = context.req.query('path') ?? ''
    return context.json(controls.state().requests.filter((request) => request.path.startsWith(path)))
  })

  // Null keeps `code` in the answer when there is none for this number; JSON would drop an
  // undefined one.
  app.get('/sms/:phone', (context) =>
    context.json({ code: controls.state().smsCodes.get(context.req.param('phone')) ?? null }),
  )

  // Starts a session by phone number alone, without a code from a text message. The user must
  // exist already, otherwise the answer is 404.
  app.post('/session/:phone', (context) => {
    const user = userByPhone(controls.state(), context.req.param('phone'))
    if (!user) return context.json({ error: 'no such user' }, 404)
    // Undefined for a user without messages, and JSON then leaves `newestMessage` out.
    const newestMessage = messagesOf(user)[0]?.id
    return context.json({ token: startSession(controls.state(), user), userId: user.id, newestMessage })
  })

  // The titles double as keys: the page fills its list with them and sends one back to choose the
  // message.
  app.get('/messages', (context) => context.json(sampleMessages(controls.state()).map(({ title }) => title)))
  /** Sends the sample account the message with this title, or one of each. */
  app.post('/messages', async (context) => {
    const { title } = await context.req.json<{ title?: string }>()
    const state = controls.state()
    // A missing or empty title selects all samples, which is what "Send all" relies on with its
    // `{}`. A body is needed even then, since it is parsed first.
    const chosen = sampleMessages(state).filter((message) => !title || message.title === title)
    if (!chosen.length) return context.json({ error: 'no such message' }, 404)
    const sent = chosen.map((one) => sendMessage(state, state.users[0]!, { ...one, continues: true }))
    return context.json(sent.map(messageRecord))
  })

  app.put('/action-plan', async (context) => {
    const { isTakenAway } = await context.req.json<{ isTakenAway: boolean }>()
    changeActionPlans(controls.state(), isTakenAway)
    return context.json({})
  })

  app.put('/prescription', async (context) => {
    const { stage } = await context.req.json<{ stage: PrescriptionStage }>()
    changePrescriptions(controls.state(), stage)
    return context.json({})
  })

  app.put('/backup', async (context) => {
    // Assigns to the object that was passed in, so its owner sees the new status. Taking
    // `controls` apart into variables would break that link.
    controls.backupStatus = await context.req.json()
    return context.json(controls.backupStatus)
  })

  // An empty object is enough here, as the page ignores the answers to its buttons and reads the
  // lists anew.
  app.delete('/sockets', (context) => {
    controls.cutSockets()
    return context.json({})
  })

  app.post('/reset', (context) => {
    controls.reset()
    return context.json({})
  })

  return app
}

/**
 * The page and its script are one template literal, so a line break meant for the script is
 * written `\\n`, and a backtick or an unescaped placeholder in the script would end or alter the
 * text. Its fetches use relative paths and work only if the address ends with the slash. A preset
 * with its own path wins over the input, because `...fault` comes after it. An empty or zero
 * `times` becomes null through `Number('') || null`. The request list arrives oldest first and is
 * reversed for display, every two seconds.
 */
const page = `<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Stand-in back end</title>
<style>body { font: 15px/1.6 system-ui; margin: 2rem; } button { margin: 0 .4rem .4rem 0; } pre { white-space: pre-wrap; }</style>
<h1>Stand-in back end</h1>
<p>Path begins with <input id="path" placeholder="all"> · next <input id="times" size="3" placeholder="all"> requests</p>
<p id="faults"></p>
<p><button onclick="call('DELETE', 'faults')">All well again</button><button onclick="call('DELETE', 'sockets')">Cut the doctors' chats</button><button onclick="call('POST', 'reset')">Reset the state</button></p>
<h2>The doctor</h2>
<p><a href="/standin/room">Consulting room</a>: accept, answer and end what the user has booked</p>
<p>Asthma: <button onclick="call('PUT', 'action-plan', { isTakenAway: false })">New action plan</button><button onclick="call('PUT', 'action-plan', { isTakenAway: true })">No action plan</button></p>
<p>Rehabilitation: <button onclick="call('PUT', 'prescription', { stage: 'prescribed' })">New prescription</button><button onclick="call('PUT', 'prescription', { stage: 'inReview' })">Prescription in review</button><button onclick="call('PUT', 'prescription', { stage: 'scalesMissing' })">Scales missing</button></p>
<h2>Messages</h2>
<p><select id="message"></select> <button onclick="call('POST', 'messages', { title: byId('message').value })">Send</button><button onclick="call('POST', 'messages', {})">Send all</button></p>
<h2>Switched on</h2><pre id="on"></pre>
<h2>Requests, newest first</h2><pre id="requests"></pre>
<script>
  const troubles = {
    'Delay of 3 s': { kind: 'delay', delay: 3000 },
    'Lost connection': { kind: 'lost' },
    'Unreadable body': { kind: 'unreadable' },
    'Session over (401)': { kind: 'answer', code: 401, message: '登录已过期，请重新登录' },
    'Account frozen (405)': { kind: 'answer', code: 405, message: '账号已被冻结' },
    'Content blocked (410)': { kind: 'answer', code: 410, message: '该内容无法展示' },
    'Server error (500)': { kind: 'status', status: 500 },
    'Picture on the start page': {
      kind: 'answer', path: 'user/user-statics/startpage-info', code: 1,
      data: { id: 1, type: 7, image: 'images/start/spring.png', isurl: 1, url: '/h5/commands' },
    },
    'WeChat payment without a page': { kind: 'answer', path: 'user/wxpay/wxpay', code: 1 },
    'Newer version': {
      kind: 'answer', path: 'user/yygl/upgrade', code: 1,
      data: { version: '99.0.0', build_no: 9900, qiangzhi: '-1', app_size: '25.6', content: '修复了一些问题', download_url: '' },
    },
  }
  const byId = (id) => document.getElementById(id)
  async function call(method, path, body) {
    await fetch(path, { method, body: body && JSON.stringify(body) })
    await show()
  }
  async function show() {
    const [on, requests] = await Promise.all(['faults', 'requests'].map((path) => fetch(path).then((r) => r.json())))
    byId('on').textContent = on.map((fault) => JSON.stringify(fault)).join('\\n') || 'nothing'
    byId('requests').textContent = requests.reverse()
      .map(({ method, path, data }) => [method, path, JSON.stringify(data)].join(' ')).join('\\n')
  }
  for (const [name, fault] of Object.entries(troubles)) {
    const button = document.createElement('button')
    button.textContent = name
    button.onclick = () =>
      call('POST', 'faults', { path: byId('path').value, ...fault, times: Number(byId('times').value) || null })
    byId('faults').append(button)
  }
  fetch('messages').then((response) => response.json())
    .then((titles) => byId('message').append(...titles.map((title) => new Option(title))))
  show()
  setInterval(show, 2000)
</script>
</html>`
