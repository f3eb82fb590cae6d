import { randomUUID } from 'node:crypto'
import { setTimeout as sleep } from 'node:timers/promises'
import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { type Context, Hono, type HonoRequest } from 'hono'
import type { Fault, Faults } from './faults'
import type { Fields } from './fields'
import { fail, type Reply } from './reply'
import type { Session, State, User } from './state'
import { isSealed, seal, unseal } from './wire'

/** The sockets that Node's adapter hands over; requests made directly in a test have none. */
export type Bindings = { Bindings: Partial<HttpBindings> }

export interface Call<Who> {
  data: Fields
  /** Values of the path's own placeholders, such as ":id". */
  params: Record<string, string>
  user: Who
  /** The token that came with the request. */
  token: string
  /** Gives the app another token, in the reply's header. */
  renewToken: (token: string) => void
  state: State
}

/** Answers an envelope, which goes out encrypted, or a whole response (a web page, plain JSON), which goes as it is. */
type Handler<Who> = (call: Call<Who>) => Reply | Response | Promise<Reply | Response>

type Route<Who> = (path: string, handler: Handler<Who>) => void
type Routes<Who> = Record<'get' | 'post' | 'put' | 'delete', Route<Who>>

export interface Api extends Routes<User> {
  /** Paths that answer without a login too. */
  open: Routes<User | undefined>
  state: State
}

/** A session gets a new token after so many requests. */
const requestsPerToken = 25

export function createApi(state: State, faults: Faults, keyText: string): { api: Api; app: Hono<Bindings> } {
  const app = new Hono<Bindings>().basePath('/api')

  async function answer<Who>(context: Context<Bindings>, needsLogin: boolean, handler: Handler<Who>) {
    const path = context.req.path.replace(/^\/api\//, '')
    const send = (reply: Reply) => context.json(seal(reply, keyText))

    const data = await readData(context.req, keyText)
    if (!data) return send(fail('请求数据无法读取'))
    state.requests.push({ method: context.req.method, path, data: masked(data) })

    const { delay, trouble } = faults.take(path)
    if (delay) await sleep(delay)
    if (trouble) return inTrouble(context, trouble, send)

    const token = context.req.header('authorization') ?? ''
    const session = state.sessions.get(token)
    if (needsLogin && !session) return send(fail('登录已过期，请重新登录', 401))

    const renewToken = (renewed: string) => context.header('authorization', renewed)
    const reply = await handler({
      data,
      params: context.req.param(),
      user: session?.user as Who,
      token,
      renewToken,
      state,
    })
    if (reply instanceof Response) return reply
    if (session && state.sessions.has(token)) renewNowAndThen(session, renewToken)
    return send(reply)
  }

  function renewNowAndThen(session: Session, renewToken: (token: string) => void): void {
    session.requests += 1
    if (session.requests % requestsPerToken !== 0) return
    const token = randomUUID()
    state.sessions.set(token, session)
    renewToken(token)
  }

  function routes<Who>(needsLogin: boolean): Routes<Who> {
    const add =
      (method: string): Route<Who> =>
      (path, handler) => {
        app.on(method, `/${path}`, (context) => answer(context, needsLogin, handler))
      }
    return { get: add('GET'), post: add('POST'), put: add('PUT'), delete: add('DELETE') }
  }

  app.notFound((context) =>
    answer(context as Context<Bindings>, false, () => {
      state.print(`stand-in: no answer yet for ${context.req.method} ${context.req.path}`)
      return fail('演示服务暂无此接口', 404)
    }),
  )

  return { api: { ...routes<User>(true), open: routes<User | undefined>(false), state }, app }
}

function inTrouble(context: Context<Bindings>, fault: Fault, send: (reply: Reply) => Response): Response {
  switch (fault.kind) {
    case 'lost':
      // Chrome quietly repeats a request whose connection closed without a word, but not after words that are no HTTP.
      context.env.incoming?.socket.end('connection lost')
      return RESPONSE_ALREADY_SENT
    case 'unreadable':
      return context.text('<html>502 Bad Gateway</html>')
    case 'status':
      return new Response(null, { status: fault.status ?? 500 })
    default:
      return send({ code: fault.code ?? 0, message: fault.message ?? '服务暂不可用', data: fault.data })
  }
}

/** The request's data from query and body, decrypted where it came encrypted; none when it can't be read. */
async function readData(request: HonoRequest, keyText: string): Promise<Fields | undefined> {
  try {
    const { global_encrypt_data: sealed, ...query } = request.query()
    const inQuery = sealed ? unseal({ global_encrypt_data: sealed }, keyText) : {}
    return { ...query, ...(inQuery as Fields), ...(await readBody(request, keyText)) }
  } catch {
    return undefined
  }
}

async function readBody(request: HonoRequest, keyText: string): Promise<Fields> {
  if (request.method === 'GET') return {}
  if (request.header('content-type')?.startsWith('multipart/form-data')) return request.parseBody()
  const body = await request.text()
  if (!body) return {}
  const value = JSON.parse(body)
  return isSealed(value) ? (unseal(value, keyText) as Fields) : value
}

const secretKey = /password|token|^card$|idnum/i

function masked(data: Fields): Fields {
  return Object.fromEntries(
    Object.entries(data).map(([key, value]) => {
      if (secretKey.test(key) && value) return [key, '***']
      return [key, value instanceof File ? value.name : value]
    }),
  )
}
