/** Date and time as the back end writes them and pages show them: "2026-03-09 08:05:00". */
export function localTime(moment: Date): string {
  // Swedes write them so too.
  return moment.toLocaleString('sv-SE')
}
