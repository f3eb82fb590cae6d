import type { Context } from 'hono'
import encodeQR from 'qr'
import { goodsPicture } from '../shop/goodsPictures'
import type { State, StoredFile } from '../state'

/**
 * Any picture that a record names: the uploaded one, else a drawn one in a colour of its own, with its name on it if that
 * is Chinese. So sample data may name pictures freely.
 */
export function picture(context: Context, state: State, path: string) {
  const file = state.files.get(path) ?? state.files.get(path.replace(/_x(?=\.\w+$)/, ''))
  if (file) return uploadedFile(context, file)
  if (path.includes('/qr/')) return qrCode(context, path)
  return context.body(drawn(path), 200, { 'content-type': 'image/svg+xml' })
}

/** A picture as its name promises it, an SVG. */
export function drawn(path: string): string {
  if (path.includes('head')) return head
  if (path.includes('/goods/')) return goods(path)
  return path.startsWith('scenes/') ? scene(path) : landscape(path)
}

/**
 * The whole file or the range asked for, without which nobody could seek in a video. Anybody can upload a web page or an
 * SVG with a script in it: opened as a page, it must not run as a part of the app.
 */
export function uploadedFile(context: Context, { type, bytes }: StoredFile) {
  const headers = {
    'accept-ranges': 'bytes',
    'content-type': type,
    'content-security-policy': 'sandbox',
    'x-content-type-options': 'nosniff',
  }
  const range = /^bytes=(\d+)-(\d*)$/.exec(context.req.header('range') ?? '')
  if (!range) return context.body(bytes, 200, headers)
  const first = Number(range[1])
  const part = bytes.subarray(first, range[2] ? Number(range[2]) + 1 : undefined)
  if (part.length === 0) return context.body(null, 416, { 'content-range': `bytes */${bytes.length}` })
  const place = `bytes ${first}-${first + part.length - 1}/${bytes.length}`
  return context.body(part, 206, { ...headers, 'content-range': place })
}

const head = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><path fill="#cfe6fa" d="M0 0h80v80H0z"/>
<g fill="#fff"><circle cx="40" cy="31" r="14"/><path d="M12 80a28 28 0 0 1 56 0z"/></g></svg>`

const nameIn = (path: string) => /(\p{Script=Han}+)\.\w+$/u.exec(decodeURI(path))?.[1] ?? ''

/** Goods as square as shops show them; in their box where nobody has drawn them. */
function goods(path: string): string {
  // A small one shows the same.
  const name = nameIn(path.replace('_x.', '.'))
  const drawing = goodsPicture(name)
  if (drawing) return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 320">${drawing}</svg>`
  const hue = sumOf(path) % 360
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 320"><path fill="#f4f7fa" d="M0 0h320v320H0z"/>
<path fill="hsl(${hue} 45% 62%)" d="M70 95l90-35 90 35-90 35z"/><path fill="hsl(${hue} 45% 74%)" d="M70 95l90 35v130l-90-35z"/>
<path fill="hsl(${hue} 45% 82%)" d="M250 95l-90 35v130l90-35z"/><text x="160" y="300" text-anchor="middle" fill="#556"
font-family="sans-serif" font-size="22">${name}</text></svg>`
}

function landscape(path: string): string {
  const name = nameIn(path)
  const hue = 180 + (sumOf(path) % 60)
  // The shop's banners are low.
  const height = path.includes('shop') ? 84 : 180
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 ${height}" preserveAspectRatio="xMidYMid slice">
<path fill="hsl(${hue} 70% 88%)" d="M0 0h320v180H0z"/><circle cx="250" cy="${height * 0.27}" r="${height / 9}" fill="#fff"/>
<g transform="scale(1 ${height / 180})"><path fill="hsl(${hue} 55% 72%)" d="M0 130q60-70 130-20t190-10v80H0z"/>
<path fill="hsl(${hue} 55% 58%)" d="M0 160q90-50 170-15t150-15v50H0z"/></g>
<text x="20" y="${height * 0.49}" fill="#0a4f8f" font-family="sans-serif" font-size="24" font-weight="600">${name}</text></svg>`
}

/** As high as a phone. Every third one is as bright as snow. */
function scene(path: string): string {
  const sum = sumOf(path)
  const light = sum % 3 ? 45 : 96
  const colour = (darker: number) => `hsl(${120 + (sum % 150)} 45% ${light - darker}%)`
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 800" width="720" height="1600">
<path fill="${colour(0)}" d="M0 0h360v800H0z"/><circle cx="${60 + (sum % 240)}" cy="250" r="38" fill="#fff8e0"/>
<path fill="${colour(8)}" d="M0 470q90-130 200-50t160-60v440H0z"/><path fill="${colour(14)}" d="M0 590q140-110 230-30t130-40v280H0z"/>
<path fill="${colour(20)}" d="M0 690q90-60 190-30t170-10v150H0z"/></svg>`
}

/** Leads where its picture's name says. Shared or saved, it's one that other apps read too. */
function qrCode(context: Context, path: string) {
  const [name = ''] = path.split('/').at(-1)!.split('.')
  const code = encodeQR(`https://ombrix.example/${name}`, 'gif', { scale: 8 })
  return context.body(Uint8Array.from(code), 200, { 'content-type': 'image/gif' })
}

const sumOf = (path: string) => [...path].reduce((sum, letter) => sum + letter.charCodeAt(0), 0)
