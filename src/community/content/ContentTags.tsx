import { openPage } from '../../app/navigation/navigator'
import { LabelChip } from '../../ui/controls/LabelChip'
import { HotTagPage } from '../pages'
import type { ContentTag } from './ContentTag'
import styles from './ContentTags.module.css'

/** The tags of an item. A tap on one leads to all that carries it. */
export function ContentTags({ tags }: { tags: readonly ContentTag[] }) {
  if (tags.length === 0) return null
  return (
    <div className={styles.tags}>
      {tags.map(({ tag_id, tag }, at) => {
        const name = tag?.name ?? ''
        const id = tag_id ?? tag?.id
        return name && id ? (
          <LabelChip key={at} title={name} onClick={() => openPage(HotTagPage, { id, name })} />
        ) : null
      })}
    </div>
  )
}
