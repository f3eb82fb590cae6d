import { Fragment } from 'react'

/** Lets a text go on in the next line at these places, which the browser doesn't know. */
export const breakable = (text: string, places: RegExp) =>
  text.split(places).map((part, at) => (
    <Fragment key={at}>
      {at > 0 && <wbr />}
      {part}
    </Fragment>
  ))
