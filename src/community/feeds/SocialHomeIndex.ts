import { asObject } from '../../api'
import { Field, integer, numeric, objectOrText, type RecordOf, record, text, textForm } from '../../api/read'
import { readableList } from '../../api/readable'
import { DoctorProfile } from '../../session/records/DoctorProfile'
import { CommunityContent } from '../content/CommunityContent'

/** Something of the shop. */
const SocialHomeGoods = record({
  id: integer,
  title: text,
  images: objectOrText,
  price: numeric.required(),
  /** How many have bought it. */
  buy_num: textForm.or('0'),
})

const SocialHomeAdvert = record({
  id: integer,
  app_type: integer,
  image: text,
  ad_description: text,
  /** Whether it leads to `ad_associate_url`. */
  is_url: integer,
  ad_associate_url: text,
  status: integer,
  note: text,
  create_time: text,
  update_time: text,
  delete_time: text,
})

/** What the back end puts forward in the community. */
export const SocialHomeIndex = record({
  doctor_num: integer,
  content: readableList(CommunityContent),
  video: readableList(CommunityContent),
  doctor_recommend_list: readableList(DoctorProfile),
  shop: readableList(SocialHomeGoods),
  /** Anything but an object stands for none. */
  advertising: new Field((value, path) => (asObject(value) ? SocialHomeAdvert.read(value, path) : undefined)),
})
export type SocialHomeIndex = RecordOf<typeof SocialHomeIndex>
