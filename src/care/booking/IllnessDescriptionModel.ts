import { uploadPickedImage } from '../../api/upload'
import { openPage } from '../../app/navigation/navigator'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { PhoneConsultationPage } from '../pages'
import { BookingStepModel } from './BookingStepModel'

const SHORTEST = 10

/** What the patient tells and shows the doctor. */
export class IllnessDescriptionModel extends BookingStepModel {
  description = ''
  pictures: readonly File[] = []
  /** Each picture is sent only once, however often the user goes on from here. */
  private readonly uploads = new Map<File, Promise<string>>()

  /** How many characters the description still lacks. */
  get missing(): number {
    return Math.max(0, SHORTEST - this.description.length)
  }

  describe(description: string) {
    this.description = description
    this.notify()
  }

  choosePictures(pictures: readonly File[]) {
    this.pictures = pictures
    this.notify()
  }

  next() {
    return this.once(async () => {
      if (this.missing) return showToast('病情描述太短')
      const paths = await this.uploadPictures()
      if (!paths) return
      const request = { ...this.args.request, content: this.description, imgs: paths.join(',') }
      if (request.type === 1) await this.book(request)
      else openPage(PhoneConsultationPage, { request })
    })
  }

  /** Their paths, in the order in which they show. Nothing where one has failed, which the user is told. */
  private async uploadPictures(): Promise<string[] | undefined> {
    if (!this.pictures.length) return []
    const uploads = Promise.all(this.pictures.map((picture) => this.uploadOnce(picture)))
    try {
      // On a slow network it may well take longer than a minute.
      return await whileLoading(uploads, { text: '上传中...', showText: true, autoClose: false })
    } catch (error) {
      showFailure(error)
      return undefined
    }
  }

  private uploadOnce(picture: File): Promise<string> {
    const begun = this.uploads.get(picture)
    if (begun) return begun
    const upload = uploadPickedImage(picture, 'path')
    this.uploads.set(picture, upload)
    // The next try sends it again.
    upload.catch(() => this.uploads.delete(picture))
    return upload
  }
}
