/** Every measured quantity has one of these types. */
export type CmH2O = number
export type Litres = number
export type Millilitres = number
export type LitresPerSecond = number
export type LitresPerMinute = number
export type Watts = number
export type Joules = number

/** The trainer measures 50 times a second. */
export const SAMPLE_SECONDS = 0.02
/** In vibration therapy the trainer sends its pressure far more often. */
export const VIBRATION_SAMPLE_SECONDS = 0.002
