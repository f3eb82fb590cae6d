import type { Page } from 'playwright-core'
import { button, heading, openService } from './harness'

type PhoneFile = string | { name: string; mimeType: string; buffer: Buffer }

/** Chooses a file of the phone after a tap on this button. */
async function chooseFile(page: Page, name: string, file: PhoneFile) {
  const chooser = page.waitForEvent('filechooser')
  await button(page, name).click()
  await (await chooser).setFiles(file)
}

/** Begins to publish a video. */
export async function chooseVideo(page: Page) {
  await openService(page, '发视频')
  await heading(page, '发视频').waitFor()
  await button(page, '上传视频').click()
  await chooseFile(page, '从相册选择', 'standin/media/films/breathing.mp4')
}

/** On the page that makes its cover. */
export const choosePhoto = (page: Page, photo: PhoneFile) => chooseFile(page, '相册选择', photo)

/** The uploaded cover, which is shown as soon as that page has closed. */
export const uploadedCover = (page: Page) => page.getByAltText('封面', { exact: true })
