import type { Place, Point } from './Place'

interface TextStyle {
  /** As a canvas takes it. */
  readonly font: string
  readonly lineHeight: number
  readonly colour: string
}

/** A text that lies on the picture, its lines as they were written. */
export interface TextItem {
  readonly text: string
  readonly style: TextStyle
  readonly width: number
  readonly height: number
  place: Place
}

/** Between a text and its frame. */
export const TEXT_MARGIN = 4
const MIN_WIDTH = 10
export const MAX_WIDTH = 335

/** What a finger hits at least. */
const TOUCH = 44

export function createTextItem(text: string, style: TextStyle, place: Place): TextItem {
  const context = new OffscreenCanvas(1, 1).getContext('2d')!
  context.font = style.font
  const lines = text.split('\n')
  const longest = Math.max(...lines.map((line) => context.measureText(line).width))
  const width = Math.min(Math.max(longest + 2 * TEXT_MARGIN, MIN_WIDTH), MAX_WIDTH)
  return { text, style, place, width, height: lines.length * style.lineHeight + 2 * TEXT_MARGIN }
}

/** Whether a finger at this point of the picture touches the text. A pixel of the page is so long on the picture. */
export function isTouched({ place, width, height }: TextItem, point: Point, pixel: number): boolean {
  const { x, y } = place.within(point)
  const least = (TOUCH * pixel) / place.scale
  const isNear = (distance: number, length: number) => Math.abs(distance) < Math.max(length, least) / 2
  return isNear(x - width / 2, width) && isNear(y - height / 2, height)
}
