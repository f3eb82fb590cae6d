import { BellRing, CirclePlus, ClipboardPlus, Image, Keyboard, Mic, Video } from 'lucide-react'
import type { ReactNode } from 'react'
import { HoldToTalkButton } from '../../media/voice'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { MessageField } from '../../ui/controls/MessageField'
import { useModel } from '../../ui/useModel'
import styles from './ChatInput.module.css'
import type { ChatModel, MediaChoice } from './ChatModel'

/** Takes texts, voice and, from the panel below it, whatever else can be sent. */
export function ChatInput<Args, Card>({ model }: { model: ChatModel<Args, Card> }) {
  const { text, isVoiceMode, isPanelOpen } = useModel(model)
  const send = () => {
    hideKeyboard()
    model.sendText()
  }
  return (
    <div className={styles.input}>
      <div className={styles.bar}>
        <button
          type="button"
          className={styles.icon}
          aria-label={isVoiceMode ? '切换到文字' : '切换到语音'}
          onClick={() => model.switchVoiceMode()}
        >
          {isVoiceMode ? <Keyboard size={26} /> : <Mic size={26} />}
        </button>
        {isVoiceMode ? (
          <HoldToTalkButton onRecorded={(recording) => model.sendVoice(recording)} />
        ) : (
          <MessageField
            placeholder="请输入消息内容"
            aria-label="消息"
            value={text}
            onChange={({ target }) => model.setText(target.value)}
            onFocus={() => model.closePanel()}
            onSend={send}
          />
        )}
        {text && !isVoiceMode ? (
          <button type="button" className={styles.send} onClick={send}>
            发送
          </button>
        ) : (
          <button
            key="more"
            type="button"
            className={styles.more}
            aria-label="更多"
            aria-expanded={isPanelOpen}
            onClick={() => model.switchPanel()}
          >
            <CirclePlus size={26} />
          </button>
        )}
      </div>
      {isPanelOpen && <MediaPanel model={model} />}
    </div>
  )
}

const choices: Record<MediaChoice, { name: string; icon: ReactNode; tone: string }> = {
  album: { name: '相册', icon: <Image />, tone: 'blue' },
  video: { name: '视频', icon: <Video />, tone: 'green' },
  report: { name: '肺功能报告', icon: <ClipboardPlus />, tone: 'violet' },
  urge: { name: '催TA回复', icon: <BellRing />, tone: 'orange' },
}

function MediaPanel<Args, Card>({ model }: { model: ChatModel<Args, Card> }) {
  return (
    <div className={styles.panel}>
      {model.mediaChoices.map((choice) => {
        const { name, icon, tone } = choices[choice]
        return (
          <button key={choice} type="button" onClick={() => model.choose(choice)}>
            <span className={styles.tile} data-tone={tone} aria-hidden>
              {icon}
            </span>
            {name}
          </button>
        )
      })}
    </div>
  )
}
