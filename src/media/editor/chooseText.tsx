/*
 * Opens a dialog for writing a text and answers with a finished text item. Colour, size and weight
 * are state that styles the field, while the text itself stays in the uncontrolled textarea until
 * the user is done. Then the text, the computed style and the position are read from the document
 * and handed to createTextItem, which measures the width. Closing the overlay settles the promise
 * of chooseText, with the item or with nothing.
 */
import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import { ColourDots } from './ColourDots'
import styles from './chooseText.module.css'
import controls from './controls.module.css'
import { Place } from './Place'
import { palette } from './palette'
import { createTextItem, MAX_WIDTH, TEXT_MARGIN, type TextItem } from './TextItem'

/** How far above the place where it was written a text appears. */
const RISE = 44

/**
 * Bounds of the slider in CSS pixels, and of its filled part: size 25 gives (25 - 14) / (36 - 14)
 * = 0.5.
 */
const MIN_SIZE = 14
const MAX_SIZE = 36

/** Lets the user write a text. It answers with its place on the page, or nothing without a text. */
export function chooseText(): Promise<TextItem | undefined> {
  return showModalDialog<TextItem>((overlay) => <TextEntryPage overlay={overlay} />, {
    barrierColor: 'transparent',
    barrierDismissible: false,
  }).closed
}

function TextEntryPage({ overlay }: { overlay: Overlay<TextItem> }) {
  const form = useRef<HTMLFormElement>(null)
  const field = useRef<HTMLTextAreaElement>(null)
  const [colour, setColour] = useState<string>(palette[0].colour)
  const [fontSize, setFontSize] = useState(MIN_SIZE)
  const [isBold, setBold] = useState(false)
  const fontWeight = isBold ? 700 : 400

  useLayoutEffect(() => field.current!.focus(), [])

  // Must run while the form is still mounted, since everything but the colour and weight is read
  // from its elements.
  const place = () => {
    // The form tells the lines as the field shows them.
    const text = String(new FormData(form.current!).get('text'))
    // Spaces and line breaks alone count as no text, so no invisible item gets onto the picture.
    if (!text.trim()) return overlay.close()
    const page = form.current!.getBoundingClientRect()
    const { left, top } = field.current!.getBoundingClientRect()
    // This fontSize is the computed string, such as "14px", and hides the number in the state. The
    // line height must be computed in pixels: "21px" becomes 21, but "normal" would become NaN and
    // spoil the item's height.
    const { fontFamily, fontSize, lineHeight } = getComputedStyle(field.current!)
    const style = {
      font: `${fontWeight} ${fontSize} ${fontFamily}`,
      lineHeight: Number.parseFloat(lineHeight),
      colour,
    }
    // The place counts from the form's corner, unscaled and unturned; the model converts it to the
    // picture. A field 300 below the top gives y = 256, one 30 below gives 0 rather than -14.
    overlay.close(
      createTextItem(text, style, new Place(left - page.left, Math.max(0, top - page.top - RISE))),
    )
  }

  return (
    <form
      ref={form}
      className={styles.page}
      role="dialog"
      aria-modal
      aria-label="文本"
      // Taps on buttons leave the keyboard where it is.
      onMouseDown={(event) => {
        // Preventing the default of a mouse press keeps the focus in the field. Inputs and
        // textareas are left out, or the slider couldn't be dragged nor the caret set.
        if (!(event.target as Element).matches('input, textarea')) event.preventDefault()
      }}
      onSubmit={(event) => event.preventDefault()}
    >
      <header className={styles.bar}>
        <button type="button" className={styles.cancel} onClick={() => overlay.close()}>
          取消
        </button>
        <button type="button" className={controls.done} onClick={place}>
          <span>完成</span>
        </button>
      </header>
      <label className={styles.written}>
        <textarea
          ref={field}
          name="text"
          wrap="hard"
          cols={1}
          rows={1}
          aria-label="文本"
          className={styles.field}
          style={{
            maxWidth: MAX_WIDTH,
            padding: TEXT_MARGIN,
            color: colour,
            fontSize,
            fontWeight,
          }}
        />
      </label>
      <div className={styles.row}>
        <button type="button" className={styles.bold} aria-pressed={isBold} onClick={() => setBold(!isBold)}>
          加粗
        </button>
        <span className={styles.size}>小</span>
        <input
          type="range"
          className={styles.slider}
          aria-label="字号"
          min={MIN_SIZE}
          max={MAX_SIZE}
          value={fontSize}
          style={{ '--filled': (fontSize - MIN_SIZE) / (MAX_SIZE - MIN_SIZE) } as CSSProperties}
          onChange={(event) => setFontSize(event.target.valueAsNumber)}
        />
        <span className={styles.size}>大</span>
      </div>
      <div className={styles.row}>
        <ColourDots selected={colour} onSelect={setColour} />
      </div>
    </form>
  )
}
