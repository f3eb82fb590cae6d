/** Asks the stand-in's control path. */
type Control = <T = unknown>(method: string, path: string, body?: unknown) => Promise<T>

interface Waiting {
  id: string
  title: string
  acts: { name: string }[]
}

/** The doctor, the adviser or customer service does something about the newest case with this in its title. */
export async function playOtherSide(control: Control, about: string, act: string, text?: string) {
  const cases = await control<Waiting[]>('GET', 'room/list')
  const found = cases.find(
    ({ title, acts }) => title.includes(about) && acts.some(({ name }) => name === act),
  )
  if (!found) throw new Error(`nobody can do "${act}" about "${about}" now`)
  await control('POST', 'room/do', { id: found.id, act, text })
}
