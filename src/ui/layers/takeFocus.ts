/**
 * Moves the focus, and with it a screen reader, unless something that can be used has it already. The browser marks what
 * has it after any typing, unless it's told otherwise.
 */
export function takeFocus(element: HTMLElement, focusVisible?: boolean) {
  const { activeElement } = document
  const isFree = !activeElement || activeElement === document.body || activeElement.closest('[inert]')
  if (isFree) element.focus({ preventScroll: true, focusVisible })
}
