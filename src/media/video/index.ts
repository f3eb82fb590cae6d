export { openVideo } from './openVideo'
export { M3u8VideoView, VideoPlayer } from './VideoPlayer'
