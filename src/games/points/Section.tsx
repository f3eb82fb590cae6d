import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { SlimButton } from '../../ui/controls/buttons'
import styles from './Section.module.css'

interface SectionProps {
  title: string
  /** Beside the title. */
  aside?: ReactNode
  children: ReactNode
}

/** A part of the points centre below its heading. */
export const Section = ({ title, aside, children }: SectionProps) => (
  <section className={styles.section}>
    <header>
      <h2>{title}</h2>
      {aside}
    </header>
    {children}
  </section>
)

/** Leads on to a whole page. */
export const MoreButton = ({ onClick, children }: { onClick: () => void; children: ReactNode }) => (
  <button type="button" className={styles.more} onClick={onClick}>
    {children}
    <ChevronRight size={16} aria-hidden />
  </button>
)

/** Takes the place of what couldn't be loaded. */
export const TryAgain = ({ onClick }: { onClick: () => void }) => (
  <p className={styles.failed}>
    加载失败 <SlimButton onClick={onClick}>重试</SlimButton>
  </p>
)
