import { useRef } from 'react'
import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { VoiceInputButton } from '../../media/voice'
import { AppButton, ChoiceButton } from '../../ui/controls/buttons'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { PicturePicker } from '../../ui/images/PicturePicker'
import { useModel } from '../../ui/useModel'
import { AskQuestionModel } from './AskQuestionModel'
import styles from './AskQuestionPage.module.css'
import { rewardText } from './QuestionForm'

const TITLE_HINT = '输入标题，如：感冒了该吃什么药？'
const TEXT_HINT = '设为私人可见后，答主回答的问题仅你自己查看'
const sexes = [
  [1, '男'],
  [2, '女'],
] as const
const readers = [
  [1, '仅自己可见'],
  [2, '公开'],
] as const

function AskQuestionPage({ model }: { model: AskQuestionModel }) {
  const { entries, pictures, rewards } = useModel(model)
  const { title, text, age, sex, visible, reward } = entries
  const field = useRef<HTMLTextAreaElement>(null)
  return (
    <PageFrame
      title="提问"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.ask()}>提问</AppButton>}
    >
      <div className={styles.page}>
        <section className={styles.card}>
          <label className={styles.row}>
            <span>年龄</span>
            <input
              className={styles.age}
              inputMode="numeric"
              autoComplete="off"
              value={age}
              onChange={({ target }) => model.set({ age: target.value.replace(/\D/g, '').slice(0, 2) })}
            />
          </label>
          <div className={styles.row}>
            <span>性别</span>
            <span className={styles.choices}>
              {sexes.map(([value, name]) => (
                <ChoiceButton key={value} chosen={sex === value} onClick={() => model.set({ sex: value })}>
                  {name}
                </ChoiceButton>
              ))}
            </span>
          </div>
        </section>
        <section className={styles.card}>
          <input
            aria-label={TITLE_HINT}
            placeholder={TITLE_HINT}
            value={title}
            onChange={({ target }) => model.set({ title: target.value })}
          />
          <textarea
            ref={field}
            aria-label={TEXT_HINT}
            placeholder={TEXT_HINT}
            value={text}
            onChange={({ target }) => model.set({ text: target.value })}
          />
          <VoiceInputButton field={field} onText={(said) => model.set({ text: model.entries.text + said })} />
          <div className={styles.readers}>
            {readers.map(([value, name]) => (
              <ImageCheckBox
                key={value}
                checked={visible === value}
                onChange={() => model.set({ visible: value })}
              >
                {name}
              </ImageCheckBox>
            ))}
          </div>
        </section>
        <section className={styles.card}>
          <PicturePicker
            pictures={pictures}
            onChange={(chosen) => model.choosePictures(chosen)}
            limit={6}
            wide
          />
        </section>
        <section className={styles.card}>
          <div className={styles.row}>
            <span>悬赏提问</span>
            <span className={styles.reward}>{rewardText(reward)}</span>
          </div>
          <div className={styles.rewards}>
            {rewards.map((choice) => (
              <ChoiceButton
                key={choice.label}
                chosen={choice.reward === reward}
                onClick={() => model.set({ reward: choice.reward })}
              >
                {choice.label}
              </ChoiceButton>
            ))}
          </div>
        </section>
      </div>
    </PageFrame>
  )
}

export default pageModule(AskQuestionModel, AskQuestionPage)
