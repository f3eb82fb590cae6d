import { apiGet, asObject } from '../../api'
import { looseText, type RecordOf, record, text, textForm } from '../../api/read'
import { log } from '../../platform/log'
import { pause } from '../../platform/pause'
import { readStoredBool, writeStoredBool, writeStoredString } from '../../platform/stored'

const PATIENCE = 2_000

/** The picture that the back end may want shown when the app starts. */
export const StartPageInfo = record({
  id: textForm,
  type: textForm,
  apptype: textForm,
  published: textForm,
  image: text,
  isjump: textForm,
  jumptime: textForm,
  /** "0": a tap on the picture opens nothing. */
  isurl: textForm,
  url: text,
  add_time: looseText,
  update_time: looseText,
  user_id: textForm,
  note: looseText,
})
export type StartPageInfo = RecordOf<typeof StartPageInfo>

/** Whether there was a picture when the back end was last asked. */
export const hadStartPicture = () => readStoredBool('startPicture')

/** What to show at this start: nothing where the back end has nothing, or takes longer than a picture is worth. */
export const fetchStartPage = () => Promise.race([askForStartPage(), pause(PATIENCE).then(() => undefined)])

async function askForStartPage(): Promise<StartPageInfo | undefined> {
  try {
    const { code, data } = await apiGet('user/user-statics/startpage-info', { type: 7 })
    if (code !== 1) return undefined
    const info = asObject(data) ?? {}
    const startPage = Object.keys(info).length > 0 ? StartPageInfo.fromJson(info) : undefined
    if (startPage) writeStoredString('SPLASH', JSON.stringify(info))
    writeStoredBool('startPicture', Boolean(startPage?.image))
    return startPage
  } catch (error) {
    log('no start page', error)
    return undefined
  }
}
