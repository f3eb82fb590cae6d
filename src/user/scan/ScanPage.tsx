import { Flashlight, FlashlightOff, Images } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import type { CameraProblem } from '../../platform/camera'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { ScanModel } from './ScanModel'
import styles from './ScanPage.module.css'

const problems: Record<CameraProblem, string> = {
  refused: '相机权限不可用，请从相册选择',
  missing: '没有找到相机，请从相册选择',
  busy: '相机正被其他应用使用，关闭后再回来',
}

function ScanPage({ model }: { model: ScanModel }) {
  const { camera, isLit, problem } = useModel(model)
  return (
    <PageFrame title="扫描" onBack={() => model.back()} ownScroll>
      <div className={styles.page}>
        {camera && <CameraPicture model={model} picture={camera.picture} />}
        <div className={styles.content}>
          <div className={styles.window}>
            <svg viewBox="0 0 100 100" aria-hidden>
              <path d="M0 15V0H15M85 0H100V15M100 85V100H85M15 100H0V85" />
            </svg>
            <div className={styles.line} />
          </div>
          <p className={styles.hint} role="status">
            {phrases(problem ? problems[problem] : '将二维码放入框内')}
          </p>
          <footer className={styles.buttons} data-alone={Boolean(problem)}>
            {camera?.switchLight && (
              <button type="button" onClick={() => model.switchLight()}>
                {isLit ? <FlashlightOff aria-hidden /> : <Flashlight aria-hidden />}
                {isLit ? '关灯' : '开灯'}
              </button>
            )}
            <button type="button" onClick={() => model.choosePhoto()}>
              <Images aria-hidden />
              相册
            </button>
          </footer>
        </div>
      </div>
    </PageFrame>
  )
}

function CameraPicture({ model, picture }: { model: ScanModel; picture: MediaStream }) {
  const video = useRef<HTMLVideoElement>(null)
  useEffect(() => {
    const shown = video.current!
    shown.srcObject = picture
    const timer = setInterval(() => model.look(shown), 500)
    return () => clearInterval(timer)
  }, [model, picture])
  return <video className={styles.picture} ref={video} autoPlay muted playsInline />
}

export default pageModule(ScanModel, ScanPage)
