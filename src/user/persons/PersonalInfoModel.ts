import { apiGet, apiPost, apiPut, asObject, type JsonObject } from '../../api'
import { toText } from '../../api/read'
import { measuredPersons } from '../../app/measuredPersons'
import { PageModel } from '../../app/navigation/Page'
import { readUserId } from '../../app/UserCenterModel'
import { sendMeasuredPersons } from '../../device'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { pickOption } from '../../ui/pickers/pickColumns'
import { pickBirthday } from '../../ui/pickers/pickDate'
import { lookupText } from '../../ui/texts'
import type { PersonalInfoArgs } from '../pages'
import { ageFromCompactDate } from './age'
import {
  checkBirthday,
  checkGender,
  checkHeight,
  checkIdCardNumber,
  checkName,
  checkWeight,
  idCardNumberToSave,
  maskIdCardNumber,
  nameInputFilter,
} from './personForm'
import { isDefault } from './personMeasured'

const PATH = 'veridaza/contact/person'
const genders = ['男', '女']

const checks = {
  name: checkName,
  card: checkIdCardNumber,
  gender: checkGender,
  birthday: checkBirthday,
  height: checkHeight,
  weight: checkWeight,
}

export type PersonField = keyof typeof checks

/** Shows and saves the basic data of one person measured. */
export class PersonalInfoModel extends PageModel<PersonalInfoArgs> {
  readonly form: Record<PersonField, string> = {
    name: '',
    card: '',
    gender: '',
    birthday: '',
    height: '',
    weight: '',
  }
  /** What is wrong with a field, since the last try to save. */
  problems: Partial<Record<PersonField, string>> = {}
  /** The person as the back end has them; nothing for a new one. */
  private loaded?: JsonObject

  override start() {
    if (this.args.patientId !== 0) this.load()
  }

  /** Until an existing person has arrived there is no form: saving it would make a second person. */
  async load() {
    this.setBusy()
    try {
      const result = await apiGet(PATH, { id: String(this.args.patientId) })
      const person = asObject(result.orThrow())
      if (person && Object.keys(person).length > 0) this.fill(person)
      this.setIdle()
    } catch (error) {
      this.setError(error)
    }
  }

  private fill(person: JsonObject) {
    this.loaded = person
    const text = (key: string) => toText(person[key] ?? '')
    Object.assign(this.form, {
      name: text('name'),
      card: maskIdCardNumber(text('card')),
      gender: person.sex === 1 ? '男' : '女',
      birthday: text('birthday'),
      height: text('height'),
      weight: text('weight'),
    })
  }

  set(field: PersonField, text: string) {
    this.form[field] = field === 'name' ? nameInputFilter(text) : text
    delete this.problems[field]
    this.notify()
  }

  async pickGender() {
    const picked = await pickOption(lookupText('sex'), genders)
    if (picked !== undefined) this.set('gender', genders[picked]!)
  }

  async pickBirthday() {
    const picked = await pickBirthday(toText(this.loaded?.birthday ?? ''))
    if (picked) this.set('birthday', picked)
  }

  async save() {
    if (this.viewState !== 'idle') return
    this.problems = this.findProblems()
    this.notify()
    if (Object.keys(this.problems).length > 0) return
    const result = await whileLoading(async () => {
      const send = this.loaded ? apiPut : apiPost
      const saved = await send(PATH, this.record())
      if (await measuredPersons.load()) await sendMeasuredPersons()
      return saved
    })
    showToast(result.ok ? '保存完成' : result.errorMsg)
    if (result.ok) this.close()
  }

  private findProblems() {
    const asked = (Object.keys(checks) as PersonField[]).filter(
      (field) => field !== 'card' || this.args.showIdCard,
    )
    const found = asked.map((field) => [field, checks[field](this.form[field])])
    return Object.fromEntries(found.filter(([, problem]) => problem))
  }

  private record(): JsonObject {
    const { form, loaded } = this
    return {
      name: form.name,
      ...(this.args.showIdCard && {
        card: idCardNumberToSave(form.card, loaded?.card as string | undefined),
        card_type: '1',
      }),
      sex: form.gender === '男' ? '1' : '2',
      age: String(ageFromCompactDate(form.birthday.replaceAll('-', ''))),
      birthday: form.birthday,
      height: form.height,
      weight: Number(form.weight),
      default: loaded && isDefault(loaded) ? 1 : 0,
      answer_data: loaded?.answer_data ?? '',
      ...(this.args.patientId !== 0 && { user_id: this.args.userId ?? readUserId() }),
      ...(loaded && { id: loaded.id }),
    }
  }
}
