import { isCancelled, type UserInfo } from '../../session/records/UserInfo'

/**
 * The places of the community each name people in their own way:
 *
 * |               | cancelled | doctor   | patient, agent | anybody else |
 * |---------------|-----------|----------|----------------|--------------|
 * | feeds, videos | 已重置     | name     | nickname       | nickname     |
 * | articles      | nickname  | nickname | nickname       | nickname     |
 * | tags          | 已重置     | name     | nickname       |              |
 * | members       | 已重置     | nickname | nickname       |              |
 * | notices       | as others | name     | nickname       |              |
 * | favourites    | 已重置     | nickname | nickname       | nickname     |
 * | who's asked   | 已重置     | name     | name           | name         |
 *
 * A complaint about a comment names its author as favourites do.
 */
const RESET_NAME = '已重置'

const isDoctor = ({ c_role }: UserInfo) => c_role === '2'
const hasRole = ({ c_role = '' }: UserInfo) => ['1', '2', '3'].includes(c_role)
const ownName = (user: UserInfo) => (isDoctor(user) ? user.name : user.nickname) ?? ''

/** The doctor who leads a tribe, where their questions are. */
export const tribeOwnerName = (doctor?: UserInfo): string =>
  doctor && isCancelled(doctor) ? RESET_NAME : (doctor?.name ?? '')

/** What has an author: an item, most of all. */
export interface Authored {
  user: UserInfo
}

export const authorDisplayName = ({ user }: Authored): string =>
  isCancelled(user) ? RESET_NAME : ownName(user)

export const tagFeedAuthorName = ({ user }: Authored): string =>
  isCancelled(user) ? RESET_NAME : noticeUserName(user)

export function memberDisplayName(user: UserInfo): string {
  if (isCancelled(user)) return RESET_NAME
  return (hasRole(user) && user.nickname) || ''
}

export const noticeUserName = (user: UserInfo): string => (hasRole(user) ? ownName(user) : '')

export const nicknameOf = (user: UserInfo): string => (isCancelled(user) ? RESET_NAME : (user.nickname ?? ''))

/**
 * In comments the user finds themselves as "我". `viewerId` is 0 while nobody is logged in. With `keepsName` others are named
 * even when their account has gone.
 */
export function commentDisplayName(user: UserInfo, viewerId: number, keepsName = false): string {
  if (viewerId !== 0 && user.id === String(viewerId)) return '我'
  return isCancelled(user) && !keepsName ? RESET_NAME : ownName(user)
}
