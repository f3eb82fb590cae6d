import { CirclePlay } from 'lucide-react'
import { useState } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { HtmlContent } from '../../media/html'
import { VideoPlayer } from '../../media/video'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import styles from './PlanIntroPage.module.css'
import { PlanType } from './PlanRecord'
import { PlanTaskModel } from './PlanTaskModel'
import type { PlanIntroArgs } from './pages'

function PlanIntroPage({ model }: { model: PlanTaskModel<PlanIntroArgs> }) {
  const { title } = model.args
  const { record: info } = useModel(model.info)
  return (
    <PageFrame title={title} onBack={() => model.back()} footer={info && actionButton(model)}>
      <ViewStateBody model={model.info} onRetry={() => model.info.load()}>
        {() => (
          <div className={styles.page}>
            <Film address={info!.setting.video_url} cover={info!.setting.video_cover_url} />
            <HtmlContent html={info!.setting.content ?? ''} />
          </div>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

function Film({ address, cover }: { address?: string; cover?: string }) {
  const [plays, setPlays] = useState(false)
  if (!address) return null
  return (
    <div className={styles.film}>
      {plays ? (
        <VideoPlayer address={address} autoPlay />
      ) : (
        <button type="button" aria-label="播放视频" onClick={() => setPlays(true)}>
          {cover && <NetworkImageView src={fullImageUrl(cover)} width="100%" height="100%" />}
          <CirclePlay size="1rem" strokeWidth={1} aria-hidden />
        </button>
      )}
    </div>
  )
}

/** A training counts by itself: it isn't checked in. */
function actionButton(model: PlanTaskModel<PlanIntroArgs>) {
  const { record, actionText } = model.args
  if (record.setting?.plan_type === PlanType.training)
    return <AppButton onClick={() => model.close('training')}>{actionText}</AppButton>
  if (model.info.record?.is_complete === 1) return null
  return <AppButton onClick={() => model.checkIn('训练成功')}>{actionText}</AppButton>
}

export default pageModule(PlanTaskModel<PlanIntroArgs>, PlanIntroPage)
