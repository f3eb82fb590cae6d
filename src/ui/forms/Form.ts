import { BaseModel } from '../BaseModel'

/** Answers what is wrong with a field's text, if anything. */
type Check<Name extends string> = (
  value: string,
  values: Readonly<Record<Name, string>>,
) => string | undefined

/** For a text that the page itself looks at once the form is handed in. */
export const unchecked = () => undefined

/** The texts of a form and what is wrong with them. Messages show only once the form was handed in. */
export class Form<Name extends string = string> extends BaseModel {
  values: Readonly<Record<Name, string>>
  errors: Partial<Record<Name, string>> = {}
  /** The first field that the last check found fault with: another object after every check. */
  firstFault?: { readonly name: Name }
  passwordsHidden = true

  constructor(private readonly checks: Record<Name, Check<NoInfer<Name>>>) {
    super()
    this.values = Object.fromEntries(Object.keys(checks).map((name) => [name, ''])) as Record<Name, string>
  }

  set(name: Name, value: string) {
    this.values = { ...this.values, [name]: value }
    this.errors = { ...this.errors, [name]: undefined }
    this.notify()
  }

  /** Takes what was saved earlier. */
  fill(values: Partial<Record<Name, string>>) {
    this.values = { ...this.values, ...values }
    this.notify()
  }

  /** Whether these fields, or all of them, may be sent; every faulty one gets its message. */
  check(names = Object.keys(this.checks) as Name[]): boolean {
    this.errors = Object.fromEntries(
      names.map((name) => [name, this.checks[name](this.values[name], this.values)]),
    ) as Partial<Record<Name, string>>
    const faulty = names.find((name) => this.errors[name] !== undefined)
    this.firstFault = faulty && { name: faulty }
    this.notify()
    return faulty === undefined
  }

  togglePasswords() {
    this.passwordsHidden = !this.passwordsHidden
    this.notify()
  }
}

/** Which text of which form a field holds. */
export interface NamedField<Name extends string> {
  form: Form<Name>
  name: Name
}
