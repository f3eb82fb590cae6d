import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { SlimButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import type { RecordViewModel } from '../../ui/states/RecordViewModel'
import { LoadingView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import styles from './Section.module.css'

interface SectionProps {
  title: string
  /** Beside the title. */
  aside?: ReactNode
  children: ReactNode
}

/** A part of a page below its heading. */
export const Section = ({ title, aside, children }: SectionProps) => (
  <section className={styles.section}>
    <header>
      <h2>{phrases(title)}</h2>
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

interface LoadedProps<T> {
  model: RecordViewModel<T>
  /** Loads only this again, unless given. */
  onRetry?: () => void
  children: (record: T) => ReactNode
}

/** What loads by itself. It has its place meanwhile, and says so when that fails. */
export function Loaded<T>({ model, onRetry = () => model.load(), children }: LoadedProps<T>) {
  const { record, viewState } = useModel(model)
  return (
    <div className={styles.loaded} aria-busy={viewState === 'busy'}>
      {viewState === 'error' ? (
        <TryAgain onClick={onRetry} />
      ) : record !== undefined ? (
        children(record)
      ) : (
        viewState === 'busy' && <LoadingView />
      )}
    </div>
  )
}

/** Takes the place of what couldn't be loaded. */
export const TryAgain = ({ onClick }: { onClick: () => void }) => (
  <p className={styles.failed}>
    加载失败 <SlimButton onClick={onClick}>重试</SlimButton>
  </p>
)
