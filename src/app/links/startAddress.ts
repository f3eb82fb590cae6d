/** What the app was opened with, until the home shell has opened it, and until Chrome has told of it too. */
export const startAddress = { toOpen: '', toBeTold: '' }

/** Has to come before the history moves: its older entries may carry the link of an earlier start. */
export function noteStartAddress() {
  startAddress.toOpen = location.href
  startAddress.toBeTold = location.href
}
