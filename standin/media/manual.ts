import { readFileSync } from 'node:fs'
import type { State } from '../state'

const bytes = new Uint8Array(readFileSync(new URL('manual.pdf', import.meta.url)))

/** The trainer's manual, which the real app gets from the maker's website. */
export const addManual = ({ files }: State) => files.set('manual.pdf', { type: 'application/pdf', bytes })
