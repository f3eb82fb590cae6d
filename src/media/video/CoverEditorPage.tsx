/*
 * Lets the user choose a cover from the frames of a video or from the album. Scrolling the strip
 * reports its offset to the model, which picks the frame shown large above and in the window on
 * the strip. Both sources lead into the model's steps of cropping, drawing and uploading.
 */
import { Film, Images } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import { useModel } from '../../ui/useModel'
import { CoverEditorModel } from './CoverEditorModel'
import styles from './CoverEditorPage.module.css'

function CoverEditorPage({ model }: { model: CoverEditorModel }) {
  const { frames, chosenFrame, failure } = useModel(model)
  // Undefined until the first frame has come; the button is then disabled, and a spinner or the
  // failure takes the place of the preview. Frames that came before a failure can still be used.
  // On a page 375 wide a tile is 75, so an offset of 80 chooses index 2, if there are that many
  // frames.
  const chosen = frames[chosenFrame]
  return (
    <PageFrame
      title="编辑封面"
      background="#000"
      onBack={() => model.back()}
      actions={
        <button type="button" disabled={!chosen} onClick={() => model.takeFrame()}>
          下一步
        </button>
      }
      ownScroll
    >
      <div className={styles.preview}>
        {chosen ? (
          <img src={chosen.address} alt="封面预览" />
        ) : (
          <div className={styles.empty}>{failure ?? <LoadingSpinner />}</div>
        )}
      </div>
      <section className={styles.strip} aria-label="视频截取">
        <div
          className={styles.frames}
          onScroll={({ currentTarget }) =>
            // Five frames are as wide as the page.
            model.scrollFrames(currentTarget.scrollLeft, currentTarget.clientWidth / 5)
          }
        >
          {frames.map(({ address }) => (
            <span key={address} className={styles.tile}>
              <img src={address} alt="" />
            </span>
          ))}
        </div>
        {chosen && <img className={styles.window} src={chosen.address} alt="" />}
      </section>
      <footer className={styles.sources}>
        <span aria-current="true">
          <Film size={24} strokeWidth={1.5} aria-hidden />
          视频截取
        </span>
        <button type="button" onClick={() => model.takeFromAlbum()}>
          <Images size={24} strokeWidth={1.5} aria-hidden />
          相册选择
        </button>
      </footer>
    </PageFrame>
  )
}

export default pageModule(CoverEditorModel, CoverEditorPage)
