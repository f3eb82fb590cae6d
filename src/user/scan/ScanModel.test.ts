import { expect, test, vi } from 'vitest'
import { testPage } from '../../app/navigation/testPage'
import { openCamera } from '../../platform/camera'
import { ScanModel } from './ScanModel'

vi.mock('../../platform/camera')

const page = Object.assign(new EventTarget(), { hidden: false })
vi.stubGlobal('document', page)

function look(away: boolean) {
  page.hidden = away
  page.dispatchEvent(new Event('visibilitychange'))
}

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

  const model = new ScanModel(testPage())
  model.start()
  look(true)
  await open()
  await holds(0)

  look(false)
  await open()
  await holds(1)
  model.covered()
  await holds(0)

  model.uncovered()
  await open()
  await holds(1)
  look(true)
  await holds(0)

  look(false)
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
  const model = new ScanModel(testPage())
  model.start()
  await vi.advanceTimersByTimeAsync(2500)
  expect(openCamera).toHaveBeenCalledTimes(3)
  model.dispose()
  vi.useRealTimers()
})
