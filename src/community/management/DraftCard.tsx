import { OutlinePillButton } from '../../ui/controls/buttons'
import { CollapsibleText } from '../../ui/controls/CollapsibleText'
import { ThinDivider } from '../../ui/controls/ThinDivider'
import { type CommunityContent, ContentState, ContentType } from '../content/CommunityContent'
import { FeedItemCard } from '../content/FeedItemCard'
import type { ContentManagementModel } from './ContentManagementModel'
import styles from './ContentManagementPage.module.css'

const stateTexts: Record<number, string> = {
  [ContentState.begun]: '未提交发布',
  [ContentState.draft]: '未提交发布',
  [ContentState.refused]: '审核未通过',
}

/** What the user hasn't published yet, or was refused, and why. */
export function DraftCard({ draft, model }: { draft: CommunityContent; model: ContentManagementModel }) {
  const { state, type, audit_note } = draft
  const deletion = <OutlinePillButton onClick={() => model.delete(draft)}>删除</OutlinePillButton>
  return (
    <FeedItemCard
      content={draft}
      isReadOnly
      top={
        <>
          <p className={styles.state} data-refused={state === ContentState.refused}>
            {stateTexts[state] ?? '新状态待添加'}
          </p>
          <ThinDivider />
        </>
      }
      footer={
        <>
          {audit_note && (
            <div className={styles.note}>
              <CollapsibleText text={audit_note} lines={1} />
            </div>
          )}
          <div className={styles.buttons}>
            {type === ContentType.video ? (
              <>
                {deletion}
                <OutlinePillButton onClick={() => model.republish(draft)}>重新发布</OutlinePillButton>
              </>
            ) : (
              <>
                <OutlinePillButton onClick={() => model.publish(draft)}>发布</OutlinePillButton>
                <OutlinePillButton onClick={() => model.edit(draft)}>编辑</OutlinePillButton>
                {deletion}
              </>
            )}
          </div>
        </>
      }
    />
  )
}
