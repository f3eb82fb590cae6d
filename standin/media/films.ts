import { readFileSync } from 'node:fs'
import type { State } from '../state'

const film = new Uint8Array(readFileSync(new URL('films/breathing.mp4', import.meta.url)))
const boxAt = (name: string) => Buffer.from(film).indexOf(name) - 4
/** Before the first fragment ("moof") stands what a player needs for every one of them. */
const headLength = boxAt('moof')
/** In the film's own time, of which a second has 30000. */
const filmTicks = 299_771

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

/** The short video several times over, in one file. Each time takes ten seconds and 25 KB. */
export function repeatedFilm(times: number): Uint8Array<ArrayBuffer> {
  const head = Buffer.from(film.subarray(0, headLength))
  // Its length stands there in milliseconds.
  head.writeBigUInt64BE(BigInt(times * 9_992), head.indexOf('mvhd') + 32)
  const parts = Array.from({ length: times }, (_, time) => {
    const fragments = Buffer.from(film.subarray(headLength, boxAt('mfra')))
    for (let at = fragments.indexOf('tfdt'); at > 0; at = fragments.indexOf('tfdt', at + 4)) {
      fragments.writeBigUInt64BE(fragments.readBigUInt64BE(at + 8) + BigInt(time * filmTicks), at + 8)
    }
    return fragments
  })
  return new Uint8Array(Buffer.concat([head, ...parts]))
}
