import { showModalDialog } from '../../ui/overlays/overlay'
import { phrases } from '../../ui/phrases'
import type { ColoredText } from '../breath'
import styles from './testDialog.module.css'

interface LungTestSummary {
  /** Only exhale tests have one. */
  readonly grade?: string
  readonly explanation: readonly ColoredText[]
  /** The other test, when it comes next. */
  readonly nextTest?: string
}

/** Shows how good the finished test was and asks how to go on. */
export function chooseAfterLungTest({ grade, explanation, nextTest }: LungTestSummary) {
  return showModalDialog<'end' | 'goOn'>(
    (dialog) => (
      <div className={styles.box} role="dialog" aria-modal aria-label="操作提示">
        <h2 className={styles.title}>操作提示</h2>
        {grade && <p className={styles.grade}>{grade}</p>}
        <p className={styles.text}>
          {explanation.map(({ text, color }) => (
            <span key={text} style={{ color }}>
              {phrases(text)}
            </span>
          ))}
        </p>
        <div className={styles.buttons}>
          {nextTest && (
            <button type="button" onClick={() => dialog.close('end')}>
              结束测试
            </button>
          )}
          <button type="button" onClick={() => dialog.close('goOn')}>
            {nextTest ?? '保存'}
          </button>
        </div>
      </div>
    ),
    { allowBack: false, barrierDismissible: false },
  ).closed
}
