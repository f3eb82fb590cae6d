import type { ReactNode } from 'react'
import { openPage } from '../../app/navigation/navigator'
import { LabelChip } from '../../ui/controls/LabelChip'
import { HotTagPage } from '../pages'
import type { ContentTag } from './ContentTag'
import styles from './ContentTags.module.css'

interface ContentTagsProps {
  tags: readonly ContentTag[]
  /** Follows them, such as the topic. */
  children?: ReactNode
}

/** The tags of an item. A tap on one leads to all that carries it. */
export function ContentTags({ tags, children }: ContentTagsProps) {
  if (tags.length === 0 && !children) return null
  return (
    <div className={styles.tags}>
      {tags.map(({ tag_id, tag }, at) => {
        const name = tag?.name ?? ''
        const id = tag_id ?? tag?.id
        return name && id ? (
          <LabelChip
            key={at}
            title={name}
            style={{ minHeight: 0 }}
            onClick={() => openPage(HotTagPage, { id, name })}
          />
        ) : null
      })}
      {children}
    </div>
  )
}
