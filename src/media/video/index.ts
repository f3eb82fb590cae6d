export { M3u8VideoView, VideoPlayer } from './VideoPlayer'
