/*
 * Makes sure that leaving while the picture is being fetched gives up the sharing.
 */
import { expect, test, vi } from 'vitest'
import { GivenUp } from '../platform/GivenUp'
import { layerStack } from './layers/LayerStack'
import { sharePicture } from './share'

test('a picture that comes after the user has gone on opens no share sheet', async () => {
  const share = vi.fn()
  vi.stubGlobal('navigator', { canShare: () => true, share })
  let arrive = (_: Response) => {}
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (arrive = resolve)))
  const shared = sharePicture('https://img.example/code.png')
  // Going back has to come before the answer: the wait is then given up, although the picture
  // still arrives.
  layerStack.top!.back()
  arrive(new Response('', { headers: { 'content-type': 'image/png' } }))
  await expect(shared).rejects.toThrow(GivenUp)
  expect(share).not.toHaveBeenCalled()
})
