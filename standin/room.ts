/*
 * Lets a person in a browser act for the other side. The page asks for the list of cases every
 * second, draws a button for each act and posts the chosen one back by case id and act name. The
 * server keeps nothing of its own: listing and doing both call the case's `acts()` afresh on the
 * state of that moment, and a chosen act then goes through `otherSide` like a deed done by itself.
 */
import { Hono } from 'hono'
import { otherSide } from './otherSide'
import type { State } from './state'

/** The consulting room, below "/standin/room": whoever opens it plays the doctors and advisers. */
export function consultingRoom(state: () => State): Hono {
  const app = new Hono()

  // `page` is declared below, which works because the handler reads it only when a request comes,
  // after the module has run.
  app.get('/', (context) => context.html(page))

  /** Who waits, the newest first, with what can be done about each and whether that takes a text. */
  app.get('/list', (context) =>
    context.json(
      state().cases.flatMap(({ id, title, acts }) => {
        // `length` counts a function's declared parameters, so `(text) => …` gets a text field and
        // `() => …` doesn't. A parameter with a default value isn't counted, and its act would
        // show no field.
        const possible = Object.entries(acts()).map(([name, act]) => ({ name, takesText: act.length > 0 }))
        return possible.length ? [{ id, title, acts: possible }] : []
      }),
    ),
  )

  // `soon` reads this flag when it sets a timer and again when the timer fires, so switching it
  // off also holds back deeds that are already scheduled.
  app.put('/alone', async (context) => {
    const { actAlone } = await context.req.json<{ actAlone: boolean }>()
    state().actAlone = actAlone
    return context.json({})
  })

  app.post('/do', async (context) => {
    // A caller with no text to give may leave the key out: `JSON.stringify` drops an undefined
    // one, and the act then gets ''.
    const { id, act, text = '' } = await context.req.json<{ id: string; act: string; text?: string }>()
    const acts = state()
      .cases.find((one) => one.id === id)
      ?.acts()
    // The page may show a list that is out of date, so the act is looked up again here.
    // `Object.hasOwn` keeps inherited names such as "toString" from passing as acts. The page
    // shows the error text above the cases.
    if (!acts || !Object.hasOwn(acts, act)) return context.json({ error: 'that cannot be done now' }, 404)
    otherSide(state(), acts[act]!(text))
    return context.json({})
  })

  return app
}

/**
 * The script compares the raw text of the list with the last one and redraws only on a difference,
 * carrying typed texts and the focus over by case id. It stands in a template literal, so a
 * backquote or a dollar sign with a brace would end or fill the server's string; the script
 * therefore joins its strings with +.
 */
const page = `<!doctype html>
<html lang="en">
<meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Consulting room</title>
<style>
  body { max-width: 60rem; margin: 2rem; font: 15px/1.6 system-ui; }
  article { margin: 1rem 0; padding: .8rem 1rem; border: 1px solid #ccc; border-radius: 8px; }
  h2 { margin: 0; font-size: 1rem; }
  small { color: #666; }
  textarea { display: block; box-sizing: border-box; width: 100%; margin: .5rem 0; font: inherit; }
  button { margin: .3rem .4rem 0 0; font: inherit; }
</style>
<h1>Consulting room</h1>
<p>Play the doctors and advisers for who waits for them. <a href="/standin/">Back to the switches</a></p>
<p><label><input type="checkbox" checked onchange="fetch('/standin/room/alone', {
  method: 'PUT', body: JSON.stringify({ actAlone: this.checked }) })"> Most act by themselves after a few seconds</label></p>
<p id="trouble" role="alert"></p>
<main>Nobody waits.</main>
<script>
  const main = document.querySelector('main')
  const make = (tag, values, ...children) => {
    const element = Object.assign(document.createElement(tag), values)
    element.append(...children)
    return element
  }
  let shown = ''
  async function act(id, act, text) {
    const response = await fetch('/standin/room/do', { method: 'POST', body: JSON.stringify({ id, act, text }) })
    document.getElementById('trouble').textContent = response.ok ? '' : (await response.json()).error
    await show()
  }
  function draw({ id, title, acts }, text) {
    const input = make('textarea', { rows: 2, value: text, placeholder: 'Text for the acts marked with …' })
    input.dataset.id = id
    const buttons = acts.map(({ name, takesText }) =>
      make('button', { onclick: () => { const text = input.value; input.value = ''; act(id, name, text) } },
        takesText ? name + ' …' : name))
    const texts = acts.some(({ takesText }) => takesText) ? [input] : []
    return make('article', {}, make('h2', {}, title), make('small', {}, id), ...texts, make('div', {}, ...buttons))
  }
  async function show() {
    const cases = await fetch('/standin/room/list').then((response) => response.text())
    // What is being typed stays where it is as long as nothing changes.
    if (cases === shown) return
    shown = cases
    const texts = Object.fromEntries([...document.querySelectorAll('textarea')].map((one) => [one.dataset.id, one.value]))
    const { id: typing } = document.activeElement.dataset
    const drawn = JSON.parse(cases).map((one) => draw(one, texts[one.id] ?? ''))
    main.replaceChildren(...(drawn.length ? drawn : ['Nobody waits.']))
    if (typing) document.querySelector('[data-id="' + typing + '"]')?.focus()
  }
  show()
  setInterval(show, 1000)
</script>
</html>`
