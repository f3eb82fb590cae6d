import { apiGet } from '../../api'
import type { VideoDetailArgs } from '../pages'
import { ContentDetailModel } from './ContentDetailModel'

export class VideoDetailModel extends ContentDetailModel<VideoDetailArgs> {
  protected fetchContent() {
    return apiGet('social/video/videomx', { id: this.args.id }, { signal: this.signal })
  }
}
