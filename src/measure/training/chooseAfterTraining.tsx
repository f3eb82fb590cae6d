import { showModalDialog } from '../../ui/overlays/overlay'
import styles from './chooseAfterTraining.module.css'
import type { TrainingOutcome } from './trainingOutcome'

/** Shows what a training has gained. Answers whether the user wants its report, or nothing if the page has gone. */
export function chooseAfterTraining({ fightingValue, praise, reportId }: TrainingOutcome) {
  const { rows = [], best = [] } = praise ?? {}
  return showModalDialog<'report' | 'done'>(
    (dialog) => (
      <div className={styles.box} role="dialog" aria-modal aria-label="训练完成">
        <h2 className={styles.title}>训练完成</h2>
        {fightingValue >= 1 && (
          <p className={styles.gain}>
            <strong>+{fightingValue}</strong> 功力
          </p>
        )}
        {rows.map((row) => row && <p key={row}>{row}</p>)}
        <section className={styles.best}>
          <h3>本次最佳成绩</h3>
          {best.map((line) => line && <p key={line}>{line}</p>)}
        </section>
        <div className={styles.buttons}>
          {reportId && (
            <button type="button" onClick={() => dialog.close('report')}>
              查看报告
            </button>
          )}
          <button type="button" onClick={() => dialog.close('done')}>
            确定
          </button>
        </div>
      </div>
    ),
    { allowBack: false, barrierDismissible: false },
  ).closed
}
