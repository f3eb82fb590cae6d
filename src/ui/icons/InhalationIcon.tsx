import { type LucideProps, Wind } from 'lucide-react'

/** Breathing in; `Wind` itself stands for breathing out. */
export const InhalationIcon = (icon: LucideProps) => <Wind {...icon} transform="scale(-1 1)" />
