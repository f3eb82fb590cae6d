/** Moves the focus, and with it a screen reader, unless something that can be used has it already. */
export function takeFocus(element: HTMLElement) {
  const { activeElement } = document
  const isFree = !activeElement || activeElement === document.body || activeElement.closest('[inert]')
  if (isFree) element.focus({ preventScroll: true })
}
