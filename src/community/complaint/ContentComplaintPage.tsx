import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { useModel } from '../../ui/useModel'
import { ContentComplaintModel } from './ContentComplaintModel'
import styles from './ContentComplaintPage.module.css'

const kinds = { video: '视频', article: '文章', question: '问答', comment: '评论' }

function ContentComplaintPage({ model }: { model: ContentComplaintModel }) {
  const { args, reasons, description, showOther } = useModel(model)
  return (
    <PageFrame
      title="举报"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.send()}>
          提交
        </button>
      }
    >
      <div className={styles.page}>
        <p className={styles.about}>
          举报投诉 <b>@{args.author}</b>的{kinds[args.what]}
        </p>
        {args.title && <p className={styles.title}>{args.title}</p>}
        <h2>请选择投诉的类型</h2>
        <div className={styles.reasons}>
          {reasons.map((reason) => (
            <ImageCheckBox key={reason.title} checked={reason.sel} onChange={() => model.toggle(reason)}>
              {reason.title}
            </ImageCheckBox>
          ))}
        </div>
        {showOther && (
          <textarea
            ref={bringIntoView}
            className={styles.description}
            rows={4}
            maxLength={500}
            aria-label="其他原因请描述"
            placeholder="其他原因请描述"
            value={description}
            onChange={(event) => model.describe(event.target.value)}
          />
        )}
      </div>
    </PageFrame>
  )
}

/** It appears below the list, which can reach to the end of the screen. */
function bringIntoView(field: HTMLElement | null) {
  field?.scrollIntoView({ behavior: 'smooth', block: 'nearest' })
}

export default pageModule(ContentComplaintModel, ContentComplaintPage)
