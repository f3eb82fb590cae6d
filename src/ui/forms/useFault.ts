import { useEffect, useRef } from 'react'
import { useModel } from '../useModel'
import type { NamedField } from './Form'

/**
 * What is wrong with a field, and the `ref` of the element that shows both. With every try the first faulty one comes into
 * view, for the button that was tapped can be far from it.
 */
export function useFault<Name extends string>({ form, name }: NamedField<Name>) {
  const { errors, firstFault } = useModel(form)
  const ref = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (firstFault?.name === name) ref.current?.scrollIntoView({ behavior: 'smooth', block: 'nearest' })
  }, [firstFault, name])
  return { error: errors[name], ref }
}
