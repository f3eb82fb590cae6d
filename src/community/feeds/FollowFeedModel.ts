import { type ApiResult, apiGet } from '../../api'
import { record } from '../../api/read'
import { readableList } from '../../api/readable'
import { log } from '../../platform/log'
import type { DoctorProfile } from '../../session/records/DoctorProfile'
import { UserInfo } from '../../session/records/UserInfo'
import { showFailure } from '../../ui/overlays/toast'
import { CommunityChangedEvent, changedFollow } from '../content/changes'
import { fetchFocusList } from '../people/FollowRecord'
import { FeedModel } from './FeedModel'
import { SocialHomeIndex } from './SocialHomeIndex'

/** What people write whom the user follows; or whom they could follow, as long as that's nobody. */
export class FollowFeedModel extends FeedModel {
  /** None until they are known. */
  followedUsers?: readonly UserInfo[]
  recommendedUsers: readonly UserInfo[] = []
  /** The user may follow somebody while an older answer is on its way. */
  private peopleLoads = 0

  constructor() {
    super('social/home/focus-list', { key: 3, id: null })
    this.on(CommunityChangedEvent, (event) => {
      const follow = changedFollow(event)
      if (!follow) return
      this.markRecommended(follow)
      if (follow.isFollowed !== this.isFollowed(follow.userId)) this.refresh(this.currentPage)
    })
  }

  /** They may stay in sight for a while, or where the network is missing. */
  private markRecommended({ userId, isFollowed }: { userId: number; isFollowed: boolean }) {
    this.recommendedUsers = this.recommendedUsers.map((user) =>
      user.id === String(userId) ? { ...user, isfocus: isFollowed ? 1 : 0 } : user,
    )
    this.notify()
  }

  /** It hears of that anyway, wherever it happens. */
  override followChanged() {}

  private isFollowed(userId: number): boolean | undefined {
    return this.followedUsers?.some(({ id }) => id === String(userId))
  }

  protected override async loadPage(page: number) {
    const items = super.loadPage(page)
    await Promise.all([items, page === 1 && this.loadPeople()])
    return items
  }

  private async loadPeople() {
    const load = ++this.peopleLoads
    const follows = await fetchFocusList(this.signal)
    const recommended = follows.length === 0 ? await recommendUsers(this.signal) : []
    if (load !== this.peopleLoads) return
    this.recommendedUsers = recommended
    this.followedUsers = follows.map(({ focusUser }) => focusUser)
  }
}

const Recommendations = record({
  recommend: readableList(record({ user: UserInfo.required() })).or([]),
  system: readableList(UserInfo).or([]),
})

/** Nobody comes twice. */
async function recommendUsers(signal: AbortSignal): Promise<UserInfo[]> {
  const [reply, index] = await Promise.all([
    apiGet('social/focus/recommendlist', undefined, { signal }),
    apiGet('social/home/getuserindex', undefined, { signal }),
  ])
  const doctors = doctorsIn(index)
  try {
    const { recommend, system } = Recommendations.readOrEmpty(reply.orThrow())
    const users = [...recommend.map(({ user }) => user), ...system, ...doctors]
    return users.filter(({ id }, at) => users.findIndex((other) => other.id === id) === at)
  } catch (error) {
    // A few are better than none, which would look as if there were nobody.
    if (doctors.length === 0) throw error
    showFailure(error)
    return doctors
  }
}

/** Whatever is wrong with what else the answer holds, there are others to follow. */
function doctorsIn(index: ApiResult): UserInfo[] {
  try {
    const { doctor_recommend_list = [] } = SocialHomeIndex.fromJson(index.orThrow())
    return doctor_recommend_list.map(asUser)
  } catch (error) {
    log('no doctors to follow', error)
    return []
  }
}

const asUser = (doctor: DoctorProfile): UserInfo => ({
  followedByMe: false,
  id: doctor.user_id,
  name: doctor.name,
  avatar: doctor.avatar,
  c_role: '2',
  role_sub: doctor.role_sub,
  doctor,
})
