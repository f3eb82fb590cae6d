/*
 * Builds the page for writing a post, one for each kind it's given. `postPage` ties a kind to a
 * fresh model, and `PostPage` draws that model and sends input back through `set`. The kind
 * decides on the page's name, the hint for the title and how the pictures are laid out.
 */
import { useRef } from 'react'
import { VoiceInputButton } from '../../media/voice'
import type { PageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { PicturePicker } from '../../ui/images/PicturePicker'
import { phrases } from '../../ui/phrases'
import { shown } from '../../ui/shown'
import { useModel } from '../../ui/useModel'
import { PostDetailsFields } from './PostDetailsFields'
import { type PostArgs, PostModel } from './PostModel'
import type { PostKind } from './postKinds'
import styles from './postPage.module.css'

/**
 * Also the field's label, since a placeholder is gone once something is typed.
 */
const TEXT_HINT = '请输入内容，最少20个字'

function PostPage({ model }: { model: PostModel }) {
  const { kind, titleText, titleFault, tries, contentText, images, details } = useModel(model)
  // The voice button is given the field itself through this. What was said is added to the model's
  // text as it is at that moment, not as it was last drawn, so words typed meanwhile stay.
  const text = useRef<HTMLTextAreaElement>(null)
  return (
    <PageFrame
      title={kind.name}
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.saveDraft()}>
          存草稿
        </button>
      }
      footer={<AppButton onClick={() => model.publish()}>发布</AppButton>}
    >
      <div className={styles.page}>
        <div className={styles.texts}>
          <input
            aria-label={kind.titleHint}
            aria-invalid={titleFault !== undefined}
            placeholder={kind.titleHint}
            value={titleText}
            onChange={(event) => model.set({ titleText: event.target.value })}
          />
          {titleFault && (
            <p key={tries} role="alert" ref={bringIntoView}>
              {titleFault}
            </p>
          )}
          <textarea
            ref={text}
            aria-label={TEXT_HINT}
            placeholder={TEXT_HINT}
            value={contentText}
            onChange={(event) => model.set({ contentText: event.target.value })}
          />
          <VoiceInputButton
            label="语音输入文字"
            field={text}
            onText={(said) => model.set({ contentText: model.contentText + said })}
          />
        </div>
        <div className={styles.pictures}>
          <PicturePicker
            pictures={images}
            onChange={(chosen) => model.set({ images: chosen })}
            limit={6}
            wide={!kind.inTribe}
          />
          <p>{phrases('如果文章中引入了文献，请注明出处')}</p>
        </div>
        <PostDetailsFields details={details} />
      </div>
    </PageFrame>
  )
}

/** With every try, for the button that was tapped can be far below. */
function bringIntoView(fault: HTMLElement | null) {
  // React calls this when the paragraph appears, and with null when it goes. `tries` is the
  // paragraph's key, so a new number makes a new paragraph and scrolls again. Defined outside the
  // component it stays the same function; an inline one would scroll with every letter typed.
  fault?.scrollIntoView({ behavior: 'smooth', block: 'center' })
}

export function postPage(kind: PostKind): PageModule<PostArgs, void> {
  return (page) => shown(new PostModel(page, kind), PostPage)
}
