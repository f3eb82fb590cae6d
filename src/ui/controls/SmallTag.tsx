import type { ReactNode } from 'react'
import { LabelChip } from './LabelChip'

const style = { border: '1px solid', background: '#fff4ec', color: 'var(--price-orange)' }

/** Sets somebody or something apart: who leads a tribe, a reward. */
export const SmallTag = ({ title }: { title: ReactNode }) => <LabelChip title={title} style={style} />
