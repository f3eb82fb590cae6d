/** The camera on the phone's back. Whoever opens it releases it. */
export interface Camera {
  readonly picture: MediaStream
  /** Only where it has a light. */
  readonly switchLight?: (on: boolean) => Promise<void>
  release(): void
}

/** Asks the user, unless they have decided already. `onLost` is told when the phone takes the camera away. */
export async function openCamera(onLost: () => void): Promise<Camera> {
  const picture = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
  })
  const [track] = picture.getVideoTracks()
  // It isn't told of what `release` does.
  track.addEventListener('ended', onLost)
  const { torch } = track.getCapabilities() as { torch?: boolean }
  return {
    picture,
    switchLight: torch
      ? (on) => track.applyConstraints({ advanced: [{ torch: on } as MediaTrackConstraintSet] })
      : undefined,
    release: () => track.stop(),
  }
}

export type CameraProblem = 'refused' | 'missing' | 'busy'

/** What an error of `openCamera` means. */
export function cameraProblem(error: unknown): CameraProblem {
  switch (error instanceof DOMException && error.name) {
    case 'NotAllowedError':
      return 'refused'
    case 'NotReadableError':
    case 'AbortError':
      return 'busy'
    default:
      return 'missing'
  }
}
