import { expect, test, vi } from 'vitest'
import { testPage } from '../../navigation/testPage'
import { openCamera } from '../../platform/camera'
import { ScanModel } from './ScanModel'

vi.mock('../../platform/camera')

const app = Object.assign(new EventTarget(), { hidden: false })
vi.stubGlobal('document', app)

function look(away: boolean) {
  app.hidden = away
  app.dispatchEvent(new Event('visibilitychange'))
}

const openPage = () => Object.assign(testPage<undefined, string>(), { isCurrent: true })

test('the camera is held only while the user sees the page, however late it opens', async () => {
  let held = 0
  const opened: (() => void)[] = []
  vi.mocked(openCamera).mockImplementation(async () => {
    await new Promise<void>((open) => opened.push(open))
    held++
    return { picture: {} as MediaStream, release: () => held-- }
  })
  const open = async () => {
    await vi.waitFor(() => expect(opened).toHaveLength(1))
    opened.pop()!()
  }
  const holds = (cameras: number) => vi.waitFor(() => expect(held).toBe(cameras))

  const page = openPage()
  const model = new ScanModel(page)
  model.start()
  look(true)
  await open()
  await holds(0)

  look(false)
  await open()
  await holds(1)
  page.isCurrent = false
  model.covered()
  await holds(0)

  page.isCurrent = true
  model.uncovered()
  await open()
  await holds(1)
  look(true)
  await holds(0)

  look(false)
  page.isCurrent = false
  model.dispose()
  await open()
  await holds(0)
  expect(model.camera).toBeUndefined()
})

test('a camera that is taken away again and again is asked for only once a second', async () => {
  vi.useFakeTimers()
  vi.mocked(openCamera).mockReset()
  vi.mocked(openCamera).mockImplementation(async (onLost) => {
    setTimeout(onLost)
    return { picture: {} as MediaStream, release: () => {} }
  })
  const model = new ScanModel(openPage())
  model.start()
  await vi.advanceTimersByTimeAsync(2500)
  expect(openCamera).toHaveBeenCalledTimes(3)
  model.dispose()
  vi.useRealTimers()
})
