import {
  looseInteger,
  looseText,
  numeric,
  objectOrText,
  type RecordOf,
  record,
  recordOrNone,
  textForm,
} from '../../api/read'
import { readableList } from '../../api/readable'
import { DoctorProfile } from '../../session/records/DoctorProfile'
import { CommunityContent } from '../content/CommunityContent'

/** Something of the shop. */
const SocialHomeGoods = record({
  id: looseInteger,
  title: looseText,
  images: objectOrText,
  price: numeric.required(),
  /** How many have bought it. */
  buy_num: textForm.or('0'),
})

const SocialHomeAdvert = record({
  id: looseInteger,
  app_type: looseInteger,
  image: looseText,
  ad_description: looseText,
  /** Whether it leads to `ad_associate_url`. */
  is_url: looseInteger,
  ad_associate_url: looseText,
  status: looseInteger,
  note: looseText,
  create_time: looseText,
  update_time: looseText,
  delete_time: looseText,
})

/** What the back end puts forward in the community. */
export const SocialHomeIndex = record({
  doctor_num: looseInteger,
  content: readableList(CommunityContent),
  video: readableList(CommunityContent),
  doctor_recommend_list: readableList(DoctorProfile),
  shop: readableList(SocialHomeGoods),
  advertising: recordOrNone(SocialHomeAdvert),
})
export type SocialHomeIndex = RecordOf<typeof SocialHomeIndex>
