/*
 * Lays out what the relaxation pages share: a backdrop, a bar with actions, and a notice for when
 * no scene is there. The frame takes all it shows from the model and hands taps back to it, while
 * the page supplies the middle as children.
 */
import type { ReactNode } from 'react'
import { fullImageUrl } from '../../../api/imageUrl'
import { PageFrame } from '../../../navigation/PageFrame'
import styles from './RelaxationFrame.module.css'
import type { RelaxationModel } from './RelaxationModel'

interface RelaxationFrameProps {
  model: RelaxationModel
  children: ReactNode
}

/** The scene's picture all over the page, dark where texts stand on it. */
export function RelaxationFrame({ model, children }: RelaxationFrameProps) {
  // Read without subscribing here: the pages call useModel themselves and draw the frame again
  // when the scene changes. An empty text leaves the backdrop without an image.
  const picture = model.scene?.picture
  const actions = (
    <>
      <button type="button" onClick={() => model.explain()}>
        说明
      </button>
      <button type="button" onClick={() => model.share()}>
        分享
      </button>
    </>
  )
  return (
    <PageFrame
      title=""
      name={model.relaxation.title}
      bar="night"
      onBack={() => model.back()}
      actions={actions}
    >
      <div className={styles.backdrop}>{picture && <img src={fullImageUrl(picture)} alt="" />}</div>
      {children}
    </PageFrame>
  )
}

/** Why there is no scene, where there is none. */
export function MissingScene({ model: { scenes, loadScenes } }: { model: RelaxationModel }) {
  // loadScenes can be taken off the model and used as a handler because it's an arrow function
  // that keeps its `this`.
  if (scenes.viewState === 'error')
    return (
      <button type="button" className={styles.pill} onClick={loadScenes}>
        场景加载失败，点击重试
      </button>
    )
  return (
    <p className={styles.pill} role="status">
      {scenes.viewState === 'busy' ? '场景加载中…' : '暂无场景'}
    </p>
  )
}
