/** How hard an exercise felt on the Borg scale, for the pages of other areas that show it. */
export { BorgCard } from './BorgCard'
export { borgBand } from './borgBands'
