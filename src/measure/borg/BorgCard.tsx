/*
 * Shows a Borg score as a card with the user's avatar, a label, stars and advice. Label, colour
 * and stars follow from the score through `borgBand`, while the advice comes from the caller and
 * only takes on the band's colour.
 */
import { Star } from 'lucide-react'
import { userCenter } from '../../session/UserCenterModel'
import { Avatar } from '../../ui/controls/Avatar'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import styles from './BorgCard.module.css'
import { borgBand } from './borgBands'

/** How hard the user found an exercise, and what that means for the next one. */
export function BorgCard({ score, advice }: { score: number; advice: string }) {
  const { currentUser } = useModel(userCenter)
  // The band decides how many of the three stars are bright: a score of 5 earns 2, so the third is
  // drawn at opacity 0.2. Of the scores only 0.5 keeps a decimal, as it would otherwise be rounded
  // to a whole number.
  const { label, colour, stars } = borgBand(score)
  return (
    <section className={styles.card}>
      <div className={styles.avatar}>
        <Avatar picture={currentUser?.avatar} small size="100%" />
      </div>
      <h2>本次Borg评分</h2>
      <p style={{ color: colour }}>{label}</p>
      <div className={styles.stars} aria-hidden>
        {[1, 2, 3].map((place) => (
          <Star key={place} size="0.72rem" strokeWidth={0} fill="#ffeb3b" opacity={place > stars ? 0.2 : 1} />
        ))}
      </div>
      <p className={styles.score}>
        <strong style={{ color: colour }}>{score.toFixed(score === 0.5 ? 1 : 0)}</strong>分
      </p>
      <p className={styles.advice} style={{ color: colour }}>
        {phrases(advice)}
      </p>
    </section>
  )
}
