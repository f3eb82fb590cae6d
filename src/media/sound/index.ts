import { ClipPlayer } from './ClipPlayer'

/** Whatever plays in the app, music or a voice message, plays here: never two at once. */
export const playingClip = new ClipPlayer()
