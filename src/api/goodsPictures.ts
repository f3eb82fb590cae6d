import { asObject, type JsonObject } from './json'

/** Goods name their pictures in a map: below "images0" and so on stands an object whose "image" is the path. */
export const goodsPictures = (images: JsonObject = {}): string[] => Object.values(images).map(pathIn)

/** The path of the first one; an empty text without one. */
export const firstPicture = (images?: JsonObject): string => pathIn(images?.images0)

function pathIn(entry: unknown): string {
  const path = asObject(entry)?.image
  return typeof path === 'string' ? path : ''
}
