/**
 * The stand-in back end: what the app talks to on a developer's machine and in the browser tests. All its state is in
 * memory, and it speaks the real wire form.
 *
 * To add an answer, add a route to the module of its group in `routes/`:
 *
 *     api.get('breath/list', ({ data, user }) => paged(reportsOf(user), data))
 *
 * A new group is a function `(api: Api) => void` in its own module, listed in `groups` below. It runs anew on every
 * reset, so sample data that only this group needs can simply live in that function. Paths below `api.open` answer
 * without a login; there `user` may be missing.
 */
import { Hono } from 'hono'
import { type Api, type Bindings, createApi } from './api'
import { controlPaths } from './control'
import { Faults } from './faults'
import { createState } from './state'
import { defaultKeyText } from './wire'

const groups: ((api: Api) => void)[] = []

export interface StandInOptions {
  keyText?: string
  /** Gets the lines for the terminal, SMS codes above all. */
  print?: (line: string) => void
}

export function createStandIn({
  keyText = defaultKeyText,
  print = console.log,
}: StandInOptions = {}): Hono<Bindings> {
  const faults = new Faults()
  const start = () => {
    const state = createState(print)
    const { api, app } = createApi(state, faults, keyText)
    for (const addRoutes of groups) addRoutes(api)
    return { state, app }
  }
  let current = start()

  const allWell = { code: 0, message: '网络不可用，请稍后再试' }
  const controls = {
    state: () => current.state,
    faults,
    backupStatus: allWell,
    reset: () => {
      faults.clear()
      controls.backupStatus = allWell
      current = start()
    },
  }

  const standIn = new Hono<Bindings>({ strict: false })
  standIn.all('/api/*', (context) => current.app.fetch(context.req.raw, context.env))
  standIn.route('/standin', controlPaths(controls))
  standIn.get('/backup/api_default_data.json', (context) => context.json(controls.backupStatus))
  standIn.get('/img/*', (context) => {
    const file = current.state.files.get(context.req.path.replace(/^\/img\//, ''))
    return file ? context.body(file.bytes, 200, { 'content-type': file.type }) : context.notFound()
  })
  return standIn
}
