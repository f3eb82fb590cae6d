import { apiGet } from '../../api'
import { any, looseText, type RecordOf, record, textForm } from '../../api/read'
import { RecordViewModel } from '../../ui/states/RecordViewModel'

const fields = record({
  content: textForm.or(''),
  doctorsname: textForm.or(''),
  create_time: looseText.or(''),
  /** Paths of pictures. */
  images: any,
})

/** What a doctor wrote after a call; there's none until then. */
export class DoctorMessage extends RecordViewModel<RecordOf<typeof fields>> {
  constructor(private readonly orderNo: string) {
    super()
  }

  protected async loadData() {
    const query = { orderno: this.orderNo }
    const reply = await apiGet('veridaza/phone/inquiry/leavemsg', query, { signal: this.signal })
    const data = reply.orThrow()
    return reply.isEmpty ? undefined : fields.fromJson(data)
  }

  get images(): string[] {
    const images = this.record?.images
    return Array.isArray(images) ? images.filter((image) => typeof image === 'string' && image) : []
  }
}
