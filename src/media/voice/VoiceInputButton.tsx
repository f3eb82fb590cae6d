import { Mic } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { useModel } from '../../ui/useModel'
import { Dictation } from './Dictation'
import { RecordingBox } from './RecordingBox'
import { useHold } from './useHold'
import styles from './voice.module.css'

interface VoiceInputButtonProps {
  /** Gets what was said, piece by piece. */
  onText: (text: string) => void
  label?: string
}

/** Stands under a text field and writes down what is said while it's held. */
export function VoiceInputButton({ onText, label = '按住说话' }: VoiceInputButtonProps) {
  const latest = useRef(onText)
  useEffect(() => {
    latest.current = onText
  })
  const [dictation] = useState(() => new Dictation((text) => latest.current(text)))
  const { state } = useModel(dictation)
  const handlers = useHold(dictation)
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
