import { galleryJpegQuality } from '../../platform/files/compressImage'
import { uploadPictures } from '../../ui/images/uploadPictures'

/** See `uploadPictures`: what everybody is to look at stays sharper than what is only sent along. */
export const uploadPostImages = (images: readonly (File | string)[], signal: AbortSignal) =>
  uploadPictures(images, { quality: galleryJpegQuality, signal })
