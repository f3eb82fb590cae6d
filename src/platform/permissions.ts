/** What a page may need the user's leave for. Files, pictures and Bluetooth devices are chosen anew each time. */
export type PermissionKind =
  'camera' | 'microphone' | 'location' | 'notification' | 'photos' | 'videos' | 'storage'

const browserNames: Partial<Record<PermissionKind, PermissionName>> = {
  camera: 'camera',
  microphone: 'microphone',
  location: 'geolocation',
  notification: 'notifications',
}

/** Whether the user has already agreed; asks nothing. */
export async function isPermissionGranted(kind: PermissionKind): Promise<boolean> {
  const name = browserNames[kind]
  if (!name) return true
  try {
    return (await navigator.permissions.query({ name })).state === 'granted'
  } catch {
    return false
  }
}

/** Tells whenever the user decides anew, be it in the browser's settings, until the signal ends it. */
export async function onPermissionChange(kind: PermissionKind, react: () => void, signal: AbortSignal) {
  const name = browserNames[kind]
  if (!name) return
  try {
    const status = await navigator.permissions.query({ name })
    status.addEventListener('change', react, { signal })
  } catch {
    // Such a browser can't tell.
  }
}

/** Asks the user, unless they have decided already. */
export async function requestPermission(kind: PermissionKind): Promise<boolean> {
  switch (kind) {
    case 'camera':
      return mayCapture({ video: true })
    case 'microphone':
      return mayCapture({ audio: true })
    case 'location':
      return new Promise((resolve) =>
        navigator.geolocation.getCurrentPosition(
          () => resolve(true),
          // Not finding the place is another matter.
          (error) => resolve(error.code !== error.PERMISSION_DENIED),
          { maximumAge: Number.POSITIVE_INFINITY },
        ),
      )
    case 'notification':
      return 'Notification' in window && (await Notification.requestPermission()) === 'granted'
    default:
      return true
  }
}

async function mayCapture(constraints: MediaStreamConstraints): Promise<boolean> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints)
    for (const track of stream.getTracks()) track.stop()
    return true
  } catch {
    return false
  }
}
