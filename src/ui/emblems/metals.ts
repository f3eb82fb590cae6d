/**
 * The colours one metal is drawn with, from its brightest to its darkest. `Cup` and `Medal` share
 * them, so a change to `gold` shows in both.
 */
interface Metal {
  readonly light: string
  readonly face: string
  readonly shade: string
  readonly edge: string
  /** What is engraved. */
  readonly ink: string
}

export const gold: Metal = {
  light: '#fff3b0',
  face: '#ffd23f',
  shade: '#f0a000',
  edge: '#a96200',
  ink: '#7a3f00',
}

export const silver: Metal = {
  light: '#ffffff',
  face: '#d9e2ec',
  shade: '#a3b2c4',
  edge: '#64768b',
  ink: '#39495c',
}

export const bronze: Metal = {
  light: '#ffe0bf',
  face: '#eda66a',
  shade: '#c9713a',
  edge: '#87431a',
  ink: '#5e2a0b',
}
