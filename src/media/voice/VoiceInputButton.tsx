import { Mic } from 'lucide-react'
import { Dictation } from './Dictation'
import { RecordingBox } from './RecordingBox'
import { useHold } from './useHold'
import styles from './voice.module.css'

/** Stands under a text field and writes down what is said while it's held. `onText` gets that piece by piece. */
export function VoiceInputButton({
  label = '按住说话',
  onText,
}: {
  label?: string
  onText: (text: string) => void
}) {
  const { held, handlers } = useHold((tell) => new Dictation(tell), onText)
  const { state } = held
  return (
    <>
      <button type="button" className={styles.dictate} data-held={state !== 'idle'} {...handlers}>
        <Mic size={16} aria-hidden />
        {state === 'ending' ? '正在识别' : label}
      </button>
      {state === 'held' && <RecordingBox hint="正在录音" />}
    </>
  )
}
