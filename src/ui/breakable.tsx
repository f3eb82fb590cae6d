import { Fragment } from 'react'

/** Lets a text go on in the next line at these places, which the browser doesn't know. */
export const breakable = (text: string, places: RegExp) => breakBetween(text.split(places))

/** Screen readers would pause where nothing hides the breaks from them. */
export const breakBetween = (parts: string[]) =>
  parts.map((part, at) => (
    <Fragment key={at}>
      {at > 0 && <wbr aria-hidden />}
      {part}
    </Fragment>
  ))
