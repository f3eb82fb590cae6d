export { M3u8VideoView, VideoPlayer, type VideoPlayerProps } from './VideoPlayer'
