import { Check, CircleHelp } from 'lucide-react'
import { Bean } from '../../ui/emblems/Bean'
import { useModel } from '../../ui/useModel'
import { TryAgain } from '../shared/Section'
import styles from './SignIn.module.css'
import type { SignInModel } from './SignInModel'
import { showSignInRules } from './showSignInRules'
import { signedDays } from './signedDays'

const days = [1, 2, 3, 4, 5, 6, 7]

/** The card on which the user signs in once a day. */
export function SignIn({ model, onRetry }: { model: SignInModel; onRetry: () => void }) {
  const { record, viewState } = useModel(model)
  if (viewState === 'error') {
    return (
      <section className={styles.card} aria-label="签到">
        <TryAgain onClick={onRetry} />
      </section>
    )
  }
  // Until it's known the card keeps its place.
  const { streak, signedToday, beans } = record ?? { streak: 0, signedToday: true, beans: 0 }
  const signed = signedDays(streak, signedToday)
  return (
    <section className={styles.card} aria-label="签到" data-loading={!record}>
      <header>
        <p>
          已签到 <strong>{streak}</strong> 天
        </p>
        <button type="button" className={styles.rules} onClick={showSignInRules}>
          <CircleHelp size={16} aria-hidden />
          规则
        </button>
        <button type="button" className={styles.sign} disabled={signedToday} onClick={() => model.signIn()}>
          {signedToday ? '已签到' : '立即签到'}
        </button>
      </header>
      <div className={styles.week}>
        {!signedToday && (
          <button
            type="button"
            className={styles.open}
            tabIndex={-1}
            aria-hidden
            onClick={() => model.signIn()}
          />
        )}
        <ol>
          {days.map((day) => (
            <li key={day} data-signed={day <= signed}>
              <span className={styles.reward}>
                {day <= signed ? (
                  <Check size={22} strokeWidth={3} aria-hidden />
                ) : (
                  <>
                    <Bean size={20} />
                    {beans}
                  </>
                )}
              </span>
              {day <= signed ? '已签到' : `第${day}天`}
            </li>
          ))}
        </ol>
      </div>
    </section>
  )
}
