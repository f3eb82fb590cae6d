/*
 * Keeps the persons of an account: lists them, and adds or changes one from a form. All persons
 * lie together in state.persons, and personsOf narrows them to the signed-in user before anything
 * is looked up. What goes out passes through personRecord in most routes, and what comes in passes
 * through change.
 */
import { addPerson, personLimit } from '../accounts'
import type { Api } from '../api'
import { type Fields, text, wholeNumber } from '../fields'
import { reportCounts } from '../health/reports'
import { fail, ok, paged } from '../reply'
import type { Person, User } from '../state'

/** The persons whose breath an account measures. */
export function personRoutes(api: Api): void {
  const { state } = api
  const personsOf = (user: User) => state.persons.filter((person) => person.user_id === user.id)
  // Searches only the user's own persons, so another account's id counts as not found.
  const find = (user: User, id: unknown) => personsOf(user).find((person) => person.id === wholeNumber(id))

  const personRecord = (person: Person): Fields => {
    // Takes these two fields out of the record, so the app doesn't receive them with the person.
    const { inProject: _, asthma: __, ...record } = person
    return { ...record, ...reportCounts(state, person) }
  }

  // The list page asks page by page and searches; everyone else wants the bare list, or one person of it.
  api.get('veridaza/family/contact', ({ data, user }) => {
    const persons = personsOf(user)
    if (data.page !== undefined) {
      return paged(persons.filter((person) => person.name.includes(text(data.name))).map(personRecord), data)
    }
    // Without jzrid the whole list is returned. An id that fits nobody gives an empty list, not a
    // failure.
    return ok(
      persons.filter((person) => !data.jzrid || person.id === wholeNumber(data.jzrid)).map(personRecord),
    )
  })

  api.get('partner/r4pulm/userproject', ({ user }) =>
    ok(
      Object.fromEntries(
        personsOf(user).map((person) => [
          person.id,
          {
            patient: { id: person.id, name: person.name },
            projectPatient: person.inProject ? [{ id: 1, project_id: 1, title: '慢阻肺康复训练' }] : [],
          },
        ]),
      ),
    ),
  )

  api.get('veridaza/contact/person', ({ data, user }) => {
    const person = find(user, data.id)
    return person ? ok(personRecord(person)) : fail('未找到该联系人')
  })

  api.post('veridaza/contact/person', ({ data, user }) => {
    // Checked before addPerson, which would otherwise already have created the person when the
    // request is refused.
    if (personsOf(user).length >= personLimit) return fail(`最多可添加${personLimit}位联系人`)
    const person = addPerson(state, user)
    change(user, person, data)
    return ok(personRecord(person), '保存成功')
  })

  api.put('veridaza/contact/person', ({ data, user }) => {
    const person = find(user, data.id)
    if (!person) return fail('未找到该联系人')
    change(user, person, data)
    return ok(personRecord(person), '保存成功')
  })

  /** Takes over what the form sent; it sends some numbers as texts. */
  function change(user: User, person: Person, data: Fields): void {
    // A field that wasn't sent keeps its value, so a form may send just a part.
    for (const key of ['name', 'card', 'birthday', 'tel', 'answer_data']) {
      if (typeof data[key] === 'string') person[key] = data[key]
    }
    for (const key of ['sex', 'age', 'card_type', 'height', 'weight']) {
      if (data[key] !== undefined) person[key] = Number(data[key])
    }
    if (data.default === undefined) return
    const isDefault = Number(data.default) === 1
    // Clears all of the user's persons first, this one included, and sets the flag afterwards. In
    // the reverse order the new default would be wiped out again.
    if (isDefault) for (const other of personsOf(user)) other.default = 0
    person.default = isDefault ? 1 : 0
  }
}
