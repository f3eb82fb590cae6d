import { readFileSync } from 'node:fs'
import type { State } from './state'

const film = new Uint8Array(readFileSync(new URL('films/breathing.mp4', import.meta.url)))
/** Before the first fragment ("moof") stands what a player needs for every one of them. */
const headLength = Buffer.from(film).indexOf('moof') - 4

const playlist = `#EXTM3U
#EXT-X-VERSION:7
#EXT-X-TARGETDURATION:10
#EXT-X-PLAYLIST-TYPE:VOD
#EXT-X-MAP:URI="breathing-head.mp4"
#EXTINF:10,
breathing-frames.mp4
#EXT-X-ENDLIST
`

/** One short video, as a file and as the playlist that the back end makes of every video. */
export function addFilms({ files }: State) {
  const type = 'video/mp4'
  files.set('films/breathing.mp4', { type, bytes: film })
  files.set('films/breathing-head.mp4', { type, bytes: film.subarray(0, headLength) })
  files.set('films/breathing-frames.mp4', { type, bytes: film.subarray(headLength) })
  files.set('films/breathing.m3u8', {
    type: 'application/vnd.apple.mpegurl',
    bytes: new TextEncoder().encode(playlist),
  })
}
