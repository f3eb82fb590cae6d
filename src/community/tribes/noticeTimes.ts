/** The day on which a notice was published. */
export const noticeDate = (created = '') => created.slice(0, 'yyyy-MM-dd'.length).replaceAll('-', '/')

/** When it takes place, to the minute. */
export const noticePeriod = (start?: string, end?: string) =>
  [start, end]
    .filter(Boolean)
    .map((time) => time!.slice(0, 'yyyy-MM-dd HH:mm'.length).replaceAll('-', '.'))
    .join(' - ')
