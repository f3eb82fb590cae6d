import { CircleHelp } from 'lucide-react'
import { type Key, type ReactElement, type ReactNode, startTransition, useState } from 'react'
import type { UserInfo } from '../../session/records/UserInfo'
import { breakable } from '../../ui/breakable'
import { Avatar } from '../../ui/controls/Avatar'
import { Medal } from '../../ui/emblems/Medal'
import { whenNear } from '../../ui/lists/whenNear'
import { phrases } from '../../ui/phrases'
import textIcon from '../../ui/textIcon.module.css'
import styles from './PlaceTable.module.css'

interface PlaceRow {
  key: Key
  user: Pick<UserInfo, 'avatar' | 'nickname'> | undefined
  /** Stands small below the name. */
  below?: string
  /** What a tap on the person does. */
  onOpen?: () => void
  /** What follows the person, column by column. */
  cells: readonly ReactNode[]
}

interface PlaceTableProps {
  /** All columns, from the place and the person on. One with an explanation is an `ExplainedHead`. */
  head: readonly (string | ReactElement)[]
  /** The best first: who stands where is told by the order. */
  rows: readonly PlaceRow[]
}

/** As many rows as certainly fill the screen. More are drawn as the user comes near. */
const STEP = 16

/** Who has come how far, with medals for the first three. */
export function PlaceTable({ head, rows }: PlaceTableProps) {
  const [room, setRoom] = useState(STEP)
  const drawMore = () => startTransition(() => setRoom(room + STEP))
  return (
    <table className={styles.table}>
      <thead>
        <tr>
          {head.map((title, at) => (
            <th key={at} scope="col">
              {typeof title === 'string' ? titleText(title) : title}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {rows.slice(0, room).map(({ key, user, below, onOpen, cells }, at) => (
          <tr key={key} ref={at === room - 1 ? whenNear(drawMore, '200%') : undefined}>
            <td className={styles.place}>
              {at < 3 ? <Medal place={at + 1} size="100%" /> : <span>{at + 1}</span>}
            </td>
            <th scope="row">
              <Person user={user} below={below} onOpen={onOpen} />
            </th>
            {cells.map((cell, column) => (
              <td key={column}>{cell}</td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  )
}

/** What a title says in brackets may stand below the rest. */
const titleText = (title: string) => breakable(title, /(?=\()/)

function Person({ user, below, onOpen }: Pick<PlaceRow, 'user' | 'below' | 'onOpen'>) {
  const content = (
    <>
      <Avatar picture={user?.avatar} small size="0.72rem" />
      <span className={styles.texts}>
        <span className={styles.name}>{user?.nickname}</span>
        {below && <small>{phrases(below)}</small>}
      </span>
    </>
  )
  return onOpen ? (
    <button type="button" className={styles.person} onClick={onOpen}>
      {content}
    </button>
  ) : (
    <div className={styles.person}>{content}</div>
  )
}

/** The head of a column whose meaning isn't plain. See `showMatchMeaning`. */
export function ExplainedHead({ title, onExplain }: { title: string; onExplain: () => void }) {
  return (
    <button type="button" className={styles.explained} onClick={onExplain}>
      <span>{titleText(title)}</span>
      <CircleHelp className={textIcon.icon} role="img" aria-label="说明" />
    </button>
  )
}
