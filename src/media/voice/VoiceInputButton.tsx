import { Mic } from 'lucide-react'
import type { RefObject } from 'react'
import { Dictation } from './Dictation'
import { RecordingBox } from './RecordingBox'
import { useHold } from './useHold'
import styles from './voice.module.css'

interface VoiceInputButtonProps {
  label?: string
  /** Where the text stands. */
  field: RefObject<HTMLTextAreaElement | null>
  /** Gets what is said piece by piece, to put it at the end of the text. */
  onText: (text: string) => void
}

/** Stands under a text field and writes down what is said while it's held. */
export function VoiceInputButton({ label = '按住说话', field, onText }: VoiceInputButtonProps) {
  const write = (text: string) => {
    onText(text)
    // A long text shows only some of its lines. Once they're drawn, the new ones are among them.
    requestAnimationFrame(() => field.current?.scrollTo(0, field.current.scrollHeight))
  }
  const { held, handlers } = useHold((tell) => new Dictation(tell), write)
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
