import type { Page } from './Page'

/** What a page's model needs of its page in a unit test: no stack, no view. */
export function testPage<Args, Result>(args?: Args, close: (result?: NoInfer<Result>) => void = () => {}) {
  return { args, close } as Page<Args, Result>
}
