import type { VoiceRecording } from '../../platform/recordVoice'
import { RecordingBox } from './RecordingBox'
import { useHold } from './useHold'
import { VoiceMessageTaker } from './VoiceMessageTaker'
import styles from './voice.module.css'

/** Records for as long as it's held. Sliding up takes back what was said. */
export function HoldToTalkButton({ onRecorded }: { onRecorded: (recording: VoiceRecording) => void }) {
  const { held, handlers } = useHold((tell) => new VoiceMessageTaker(tell), onRecorded)
  const { isHeld, isCancelling, loudness } = held
  const cancelHint = '松开手指,取消发送'
  return (
    <>
      <button type="button" className={styles.hold} data-held={isHeld} {...handlers}>
        {!isHeld ? '按住说话' : isCancelling ? cancelHint : '松开结束'}
      </button>
      {isHeld && (
        <RecordingBox
          hint={isCancelling ? cancelHint : '手指上滑,取消发送'}
          loudness={loudness}
          isCancelling={isCancelling}
        />
      )}
    </>
  )
}
