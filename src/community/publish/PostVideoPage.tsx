/*
 * Draws the form of a video post from its model and hands what is typed or tapped back to it. It
 * keeps no state of its own; the publish button stays disabled until the video has an id.
 */
import type { ChangeEvent } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { useModel } from '../../ui/useModel'
import { PostDetailsFields } from './PostDetailsFields'
import { PostVideoModel } from './PostVideoModel'
import styles from './postPage.module.css'
import { VideoCard } from './VideoCard'

function PostVideoPage({ model }: { model: PostVideoModel }) {
  const { details, video } = useModel(model)
  // What both text fields share: `field('title', …)` shows `model.title`, and typing calls `set({
  // title: … })`.
  const field = (name: 'title' | 'introduction', hint: string) => ({
    'aria-label': hint,
    placeholder: hint,
    value: model[name],
    onChange: ({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      model.set({ [name]: target.value }),
  })
  // The limits of 20 and 500 characters are set in these fields alone; `publish` checks the two
  // texts only for being blank.
  return (
    <PageFrame
      title="发视频"
      onBack={() => model.leave()}
      footer={
        <AppButton disabled={!video?.id} onClick={() => model.publish()}>
          发布
        </AppButton>
      }
    >
      <div className={styles.page}>
        <VideoCard model={model} />
        <div className={styles.texts}>
          <input maxLength={20} {...field('title', '视频标题(最多20个字)')} />
          <textarea className={styles.box} maxLength={500} {...field('introduction', '视频简介(必填)')} />
        </div>
        <PostDetailsFields details={details} />
      </div>
    </PageFrame>
  )
}

export default pageModule(PostVideoModel, PostVideoPage)
