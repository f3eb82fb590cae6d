interface UserAgentData {
  platform: string
  getHighEntropyValues(names: string[]): Promise<{ platformVersion?: string }>
}

/** The browser's own text says "Android 10" on every new phone; only this answer is true. */
export async function androidVersion(): Promise<string | undefined> {
  const { userAgentData } = navigator as { userAgentData?: UserAgentData }
  if (userAgentData?.platform !== 'Android') return undefined
  try {
    return (await userAgentData.getHighEntropyValues(['platformVersion'])).platformVersion
  } catch {
    return undefined
  }
}

/** The number under which Android apps know a version. It has skipped one since Android 12. */
export function sdkLevel(version: string): number {
  const release = Number.parseInt(version, 10)
  return release + (release > 12 ? 20 : 19)
}
