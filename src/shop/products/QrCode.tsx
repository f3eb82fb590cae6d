import encodeQR from 'qr'
import logo from '../../ui/images/logo.svg'
import styles from './QrCode.module.css'

/** The empty margin that cameras need, in squares. */
const QUIET = 2

/** A text that a phone's camera reads. The logo hides less of it than can be missing. */
export function QrCode({ text }: { text: string }) {
  const rows = encodeQR(text, 'raw', { ecc: 'low', border: QUIET })
  const squares = rows.flatMap((row, y) => row.flatMap((isDark, x) => (isDark ? [`M${x} ${y}h1v1h-1z`] : [])))
  return (
    <div className={styles.code} role="img" aria-label="qr code">
      <svg viewBox={`0 0 ${rows.length} ${rows.length}`} shapeRendering="crispEdges" aria-hidden>
        <path d={squares.join('')} />
      </svg>
      <img src={logo} alt="" />
    </div>
  )
}
