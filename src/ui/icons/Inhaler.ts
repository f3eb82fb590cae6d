import { createLucideIcon } from 'lucide-react'

/** An inhaler giving its spray, drawn like the icons beside it. */
export const Inhaler = createLucideIcon('Inhaler', [
  ['path', { d: 'M5 8V4a1.5 1.5 0 0 1 1.5-1.5h3A1.5 1.5 0 0 1 11 4v4', key: 'canister' }],
  ['path', { d: 'M3.5 8h9v7H17v6H6.5a3 3 0 0 1-3-3Z', key: 'case' }],
  ['path', { d: 'M20 15.5l1.5-.75M20.25 18h1.75M20 20.5l1.5.75', key: 'spray' }],
])
