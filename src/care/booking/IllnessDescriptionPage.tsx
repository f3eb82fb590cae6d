import { useRef } from 'react'
import { VoiceInputButton } from '../../media/voice'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { PicturePicker } from '../../ui/images/PicturePicker'
import { useModel } from '../../ui/useModel'
import styles from './booking.module.css'
import { IllnessDescriptionModel } from './IllnessDescriptionModel'

const TITLE = '请描述您的病情'

function IllnessDescriptionPage({ model }: { model: IllnessDescriptionModel }) {
  const { description, missing, pictures, args } = useModel(model)
  const text = useRef<HTMLTextAreaElement>(null)
  return (
    <PageFrame
      title=""
      name={TITLE}
      onBack={() => model.back()}
      footer={
        <AppButton onClick={() => model.next()}>{args.request.type === 1 ? '开始问诊' : '下一步'}</AppButton>
      }
    >
      <div className={styles.page}>
        <h2>{TITLE}</h2>
        <div className={styles.card}>
          <textarea
            ref={text}
            className={styles.description}
            aria-label={TITLE}
            placeholder="为了更好获得帮助，请尽可能详细描述病情"
            value={description}
            onChange={(event) => model.describe(event.target.value)}
          />
        </div>
        <div className={styles.dictation}>
          {missing > 0 && `最少还要描述${missing}个字`}
          <VoiceInputButton field={text} onText={(said) => model.describe(model.description + said)} />
        </div>
        <PicturePicker
          pictures={pictures}
          onChange={(chosen) => model.choosePictures(chosen)}
          limit={6}
          limitText="（最多6张）"
        />
      </div>
    </PageFrame>
  )
}

export default pageModule(IllnessDescriptionModel, IllnessDescriptionPage)
