/** Whether the app's own server answers. Takes three seconds at most and never fails. */
export async function isNetworkReachable(): Promise<boolean> {
  try {
    // The service worker answers only GET, so this one gets through. A captive portal would redirect it.
    const answer = await fetch('/', {
      method: 'HEAD',
      cache: 'no-store',
      redirect: 'manual',
      signal: AbortSignal.timeout(3000),
    })
    return answer.status === 200
  } catch {
    return false
  }
}
