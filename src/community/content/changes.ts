import { fireEvent } from '../../ui/events'
import { authorIdOf, type CommunityContent } from './CommunityContent'

/** What a change is about: one item, or everything that an author has written. */
export type Subject = { contentId: number } | { authorId: number }

/** Something has changed in the community, or has gone from it. Whoever shows it takes that over. */
export class CommunityChangedEvent {
  constructor(
    readonly subject: Subject,
    readonly change: Partial<CommunityContent> | 'gone',
  ) {}
}

export const tellChange = (subject: Subject, change: CommunityChangedEvent['change']) =>
  fireEvent(new CommunityChangedEvent(subject, change))

/** The user takes part in something that a tribe does. */
export class ActivityBookedEvent {
  constructor(readonly activityId: number) {}
}

/** The item after the change: the same one where it isn't concerned, none where it has gone. */
export function changedContent(
  content: CommunityContent,
  { subject, change }: CommunityChangedEvent,
): CommunityContent | undefined {
  const isConcerned =
    'contentId' in subject ? subject.contentId === content.id : subject.authorId === authorIdOf(content)
  if (!isConcerned) return content
  return change === 'gone' ? undefined : { ...content, ...change }
}

/** Whom the user follows from now on, or no longer, if that's what has changed. */
export function changedFollow({ subject, change }: CommunityChangedEvent) {
  if (!('authorId' in subject) || change === 'gone' || change.isfocus === undefined) return undefined
  return { userId: subject.authorId, isFollowed: change.isfocus !== 0 }
}
