/** The phone's keyboard goes when no field has the focus any more. */
export function hideKeyboard() {
  ;(document.activeElement as HTMLElement | null)?.blur?.()
}
