import type { ReactNode } from 'react'
import { openPage } from '../../navigation/navigator'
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
  const named = tags.flatMap(({ tag_id, tag }) => {
    const id = tag_id ?? tag?.id
    return id && tag?.name ? [{ id, name: tag.name }] : []
  })
  if (named.length === 0 && !children) return null
  return (
    <div className={styles.tags}>
      {named.map(({ id, name }, at) => (
        <LabelChip
          key={at}
          title={name}
          style={{ minHeight: 0 }}
          onClick={() => openPage(HotTagPage, { id, name })}
        />
      ))}
      {children}
    </div>
  )
}
