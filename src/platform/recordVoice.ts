/** What somebody said into the phone. */
export interface VoiceRecording {
  file: File
  /** Whole ones. */
  seconds: number
}

export interface RunningRecording {
  /** Ends it and answers what was said. */
  finish(): Promise<VoiceRecording>
  discard(): void
}

/** What most phones can play is asked for first. */
const formats = [
  { type: 'audio/mp4', ending: 'm4a' },
  { type: 'audio/webm', ending: 'webm' },
]

/**
 * Records what the microphone hears. `onLoudness` tells ten times a second how loud that is, from 0 to 1. Fails when the user
 * hasn't allowed it, and when the phone gives the microphone to nobody.
 */
export async function recordVoice(onLoudness: (loudness: number) => void): Promise<RunningRecording> {
  const microphone = await navigator.mediaDevices.getUserMedia({ audio: true })
  const release = () => {
    for (const track of microphone.getTracks()) track.stop()
  }
  try {
    const { type, ending } = formats.find(({ type }) => MediaRecorder.isTypeSupported(type))!
    const recorder = new MediaRecorder(microphone, { mimeType: type })
    const parts: Blob[] = []
    recorder.ondataavailable = ({ data }) => parts.push(data)
    // It also ends by itself, when the phone takes the microphone away. What was said until then counts.
    const ended = new Promise<number>((resolve) => {
      recorder.onstop = () => resolve(performance.now())
    })
    recorder.start()
    const start = performance.now()
    const stopListening = listen(microphone, onLoudness)
    const end = () => {
      stopListening()
      if (recorder.state !== 'inactive') recorder.stop()
      release()
    }
    return {
      async finish() {
        const asked = performance.now()
        end()
        const seconds = Math.floor((Math.min(asked, await ended) - start) / 1000)
        return { file: new File(parts, `${Date.now()}.${ending}`, { type }), seconds }
      },
      discard: end,
    }
  } catch (error) {
    release()
    throw error
  }
}

function listen(microphone: MediaStream, onLoudness: (loudness: number) => void): () => void {
  const sound = new AudioContext()
  const analyser = new AnalyserNode(sound)
  sound.createMediaStreamSource(microphone).connect(analyser)
  const samples = new Float32Array(analyser.fftSize)
  const timer = setInterval(() => {
    analyser.getFloatTimeDomainData(samples)
    onLoudness(Math.min(1, Math.max(...samples)))
  }, 100)
  return () => {
    clearInterval(timer)
    sound.close()
  }
}
