import type { ReactNode } from 'react'
import styles from './Rays.module.css'

/** Light behind something that the user has just got. */
export const Rays = ({ children }: { children: ReactNode }) => <div className={styles.rays}>{children}</div>
