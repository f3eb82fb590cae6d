import { beforeEach, expect, test, vi } from 'vitest'
import { testPage } from '../../navigation/testPage'
import { chooseText } from './chooseText'
import { ImageEditorModel } from './ImageEditorModel'
import { Place } from './Place'
import type { TextItem } from './TextItem'

vi.mock('./chooseText', () => ({ chooseText: vi.fn() }))

const [RED, BLUE, GREEN] = ['#fa4d32', '#1f8be5', '#2da24a'] as const
const layout = {
  width: 360,
  height: 800,
  picture: { x: 0, y: 0, width: 360, height: 695 },
  deleteZone: { x: 103, y: 703, width: 153, height: 77 },
}

let model: ImageEditorModel

/** The picture is shown at half its size, and at 695/720 of it when it's turned. */
beforeEach(() => {
  model = new ImageEditorModel(testPage({ image: new Blob() }))
  model.picture = { image: {} as CanvasImageSource, width: 720, height: 360 }
  model.setLayout(layout)
})

function swipe(...points: [number, number][]) {
  const [start, ...moves] = points.map(([x, y]) => ({ x, y }))
  model.touch(1, start!)
  for (const point of moves) model.move(1, [point])
}

function draw(...points: [number, number][]) {
  swipe(...points)
  model.release(1, true)
}

async function write(x: number, y: number) {
  const item = { text: '散步', style: {}, width: 60, height: 50, place: new Place(x, y) } as TextItem
  vi.mocked(chooseText).mockResolvedValueOnce(item)
  model.selectTool('text')
  await vi.waitFor(() => expect(model.isWriting).toBe(false))
}

const strokes = () =>
  model.passes.map(({ penColour, paintMode, strokes }) => [penColour, paintMode, strokes.length])

test('each colour and the mosaic begin a pass, laid beneath those before; undoing ends with the last one', () => {
  model.selectTool('brush')
  draw([10, 10])
  draw([20, 10])
  model.selectColour(BLUE)
  draw([30, 10])
  model.selectColour(BLUE)
  model.selectColour(GREEN)
  model.selectTool('mosaic')
  model.selectTool('mosaic')
  draw([40, 10])
  draw([50, 10])
  const earlier = [
    [GREEN, 'normal', 0],
    [BLUE, 'normal', 1],
    [RED, 'normal', 2],
  ]
  expect(strokes()).toEqual([...earlier, [GREEN, 'mosaic', 2]])

  for (let i = 0; i < 3; i++) model.undoStroke()
  expect(strokes()).toEqual([...earlier, [GREEN, 'mosaic', 0]])
})

test('a stroke counts on the picture, whose centre it finds at every turn, with a pen as thick as before', () => {
  model.selectTool('brush')
  draw([180, 347.5], [190, 347.5])
  model.selectTool('rotated')
  model.selectTool('brush')
  draw([180, 347.5], [180, 357.5])
  const [level, turned] = model.livePass.strokes
  expect(level).toMatchObject({ points: [{ x: 0, y: 0 }, { x: 20 }, { x: 20 }], pixel: 2 })
  expect(turned!.points[1]!.x).toBeCloseTo((10 * 720) / 695)
  expect(turned!.points[1]!.y).toBeCloseTo(0)
  expect(turned).toMatchObject({ pixel: 720 / 695 })
})

test('a mosaic drawn on the mirrored photo hides the same of it when that is mirrored back', () => {
  model.selectTool('flip')
  model.selectTool('mosaic')
  draw([200, 347.5])
  expect(model.livePass.strokes[0]!.points[0]).toEqual({ x: -40, y: 0 })
})

test('only the first finger draws, only with a tool for it, and only from the picture on', () => {
  draw([10, 10])
  model.selectTool('brush')
  draw([10, 750])
  expect(model.livePass.strokes).toEqual([])

  model.touch(1, { x: 10, y: 10 })
  model.touch(2, { x: 90, y: 90 })
  model.move(2, [{ x: 95, y: 90 }])
  model.release(2, true)
  model.move(1, [{ x: 20, y: 10 }])
  model.release(1, false)
  expect(model.livePass.strokes).toMatchObject([{ points: [{}, {}, {}], finished: true }])
})

test.each([0, 1, 2, 3])('after %i turns a text is written upright and follows the finger', async (turns) => {
  for (let i = 0; i < turns; i++) model.selectTool('rotated')
  await write(100, 200)
  const onPage = () => {
    const pageCorner = model.texts[0]!.place.within(model.place.within({ x: 0, y: 0 }))
    return [Math.round(-pageCorner.x), Math.round(-pageCorner.y)]
  }
  expect(onPage()).toEqual([100, 200])
  draw([110, 210], [150, 230], [170, 290])
  expect(onPage()).toEqual([160, 280])
})

test('a text turns with the picture', async () => {
  await write(180, 347.5)
  model.selectTool('rotated')
  // Its corner stays in the middle, so it now lies to the left of it and hangs down.
  swipe([170, 380], [60, 380])
  expect(model.dragged).toBe(model.texts[0])
})

test('a text that has shrunk with the picture can still be hit', async () => {
  model.selectTool('rotated')
  await write(150, 320)
  model.resetRotation()
  swipe([180, 327], [180, 300])
  expect(model.dragged).toBe(model.texts[0])
})

test('a text beside the picture stays on the page when that is turned', async () => {
  await write(30, 600)
  model.selectTool('rotated')
  swipe([1, 116], [100, 116])
  expect(model.dragged).toBe(model.texts[0])
})

test.each([
  ['is thrown away where the finger lets go of it over the zone', [180, 740], true, 0],
  ['stays beside the zone', [102, 740], true, 1],
  ['stays when the phone takes the touch away', [180, 740], false, 1],
] as const)('a text %s', async (_, [x, y], lifted, left) => {
  await write(100, 200)
  swipe([110, 210], [x, y])
  expect(model.isOverDeleteZone).toBe(x === 180)
  model.release(1, lifted)
  expect(model.texts).toHaveLength(left)
  expect(model).toMatchObject({ dragged: undefined, isOverDeleteZone: false })
})

test('the keyboard moves nothing, a turned phone does', () => {
  vi.mocked(chooseText).mockReturnValueOnce(new Promise(() => {}))
  model.selectTool('text')
  model.setLayout({ ...layout, height: 500 })
  expect(model.layout).toBe(layout)
  const turned = { ...layout, width: 480, height: 360 }
  model.setLayout(turned)
  expect(model.layout).toBe(turned)
})
