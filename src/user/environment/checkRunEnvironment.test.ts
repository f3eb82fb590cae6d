import { expect, test, vi } from 'vitest'
import { checkRunEnvironment } from './checkRunEnvironment'
import { showEnvironmentFailureDialog } from './showEnvironmentFailureDialog'
import { showSoftwareInfoDialog } from './showSoftwareInfoDialog'

vi.mock('./showEnvironmentFailureDialog')
vi.mock('./showSoftwareInfoDialog')

test.each([
  ['Android', '10.0.0', 'too old'],
  ['Android', '8.1.0', 'too old'],
  ['Android', '11', 'fine'],
  ['Android', '14.0.0', 'fine'],
  ['Android', undefined, 'unknown'],
  ['Linux', '6.1.0', 'unknown'],
])('%s %s is %s', async (platform, platformVersion, verdict) => {
  vi.clearAllMocks()
  vi.stubGlobal('navigator', {
    userAgentData: { platform, getHighEntropyValues: async () => ({ platformVersion }) },
  })
  await checkRunEnvironment('login')
  expect(showEnvironmentFailureDialog).toHaveBeenCalledTimes(verdict === 'too old' ? 1 : 0)
  expect(showSoftwareInfoDialog).toHaveBeenCalledTimes(verdict === 'fine' ? 1 : 0)
})
