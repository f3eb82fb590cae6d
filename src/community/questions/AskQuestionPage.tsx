import { DictatedText } from '../../media/voice'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton, ChoiceButton } from '../../ui/controls/buttons'
import { RadioButtons } from '../../ui/controls/RadioButtons'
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
  const { entries, pictures, rewards, lacksRewards } = useModel(model)
  const { title, text, age, sex, visible, reward } = entries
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
              maxLength={2}
              value={age}
              onChange={({ target }) => model.set({ age: target.value.replace(/\D/g, '') })}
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
          {/* One line of text, but it can need more of the screen. */}
          <textarea
            className={styles.title}
            rows={1}
            aria-label={TITLE_HINT}
            placeholder={TITLE_HINT}
            value={title}
            onChange={({ target }) => model.set({ title: target.value.replaceAll('\n', '') })}
          />
          <DictatedText
            hint={TEXT_HINT}
            value={text}
            onChange={(written) => model.set({ text: written })}
            onSaid={(said) => model.set({ text: model.entries.text + said })}
          />
          <RadioButtons
            label="谁可以查看"
            choices={readers}
            chosen={visible}
            onChoose={(value) => model.set({ visible: value })}
          />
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
          <p className={styles.reward}>
            悬赏提问 <strong>{rewardText(reward)}</strong>
          </p>
          {lacksRewards && (
            <button type="button" className={styles.retry} onClick={() => model.loadRewards()}>
              悬赏金额加载失败，点击重试
            </button>
          )}
          <div className={styles.rewards}>
            {rewards.map((choice, at) => (
              <ChoiceButton
                key={at}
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
