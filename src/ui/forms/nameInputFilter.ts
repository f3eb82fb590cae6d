/** Leaves out of a name what the trainer and the reports can't show: emoji, accented letters, control characters. */
export function nameInputFilter(name: string): string {
  return name.replace(
    /[^\u0020-\u007E\u0080-\u009F\u00A0-\u00BE\u2000-\u201F\u2E80-\uA4CF\uF900-\uFAFF\uFE30-\uFE4F\uFF00-\uFFEF\r\n]/g,
    '',
  )
}
