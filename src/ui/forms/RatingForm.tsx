import type { ReactNode } from 'react'
import { ChoiceButton } from '../controls/buttons'
import { StarRating } from '../controls/StarRating'
import { useModel } from '../useModel'
import type { Rating } from './Rating'
import styles from './RatingForm.module.css'

interface RatingFormProps {
  rating: Rating
  /** Stands below the stars: what they are about, or what so many of them mean. */
  caption: ReactNode
  maxLength?: number
}

/** Stars, remarks to choose from, and a field for words of one's own. */
export function RatingForm({ rating, caption, maxLength }: RatingFormProps) {
  const { stars, tags, chosen, text } = useModel(rating)
  return (
    <div className={styles.form}>
      <StarRating value={stars} size={34} label="评分" onChange={(value) => rating.set({ stars: value })} />
      <p className={styles.caption}>{caption}</p>
      {tags.length > 0 && (
        <div className={styles.tags}>
          {tags.map(({ id, name }) => (
            <ChoiceButton key={id} chosen={chosen.includes(id)} onClick={() => rating.toggle(id)}>
              {name}
            </ChoiceButton>
          ))}
        </div>
      )}
      <textarea
        rows={4}
        maxLength={maxLength}
        aria-label="还有什么想说的？"
        placeholder="还有什么想说的？"
        value={text}
        onChange={(event) => rating.set({ text: event.target.value })}
      />
    </div>
  )
}
