/*
 * Shows the flight with its signs, buttons and, after the last landing, the result. Round, energy
 * and distance change too often for React, so showFlight() writes them straight into their
 * elements after each frame of BirdScene. The same call lets the model notice the landing; it then
 * sets its result and notifies, and the closing panel is rendered.
 */
import { Wind } from 'lucide-react'
import { useRef } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { Cup } from '../../ui/emblems/Cup'
import { useModel } from '../../ui/useModel'
import { BirdGameModel } from './BirdGameModel'
import styles from './BirdGamePage.module.css'
import { BirdScene } from './BirdScene'

function BirdGamePage({ model }: { model: BirdGameModel }) {
  const { flight, isInhaled, isCovered, result, args } = useModel(model)
  // These three elements are rendered without children, so a new render has no text of its own to
  // put over what write() has left there.
  const round = useRef<HTMLParagraphElement>(null)
  const energy = useRef<HTMLElement>(null)
  const distance = useRef<HTMLElement>(null)
  const showFlight = () => {
    write(round.current!, `第${model.round}/${args.breathCount}回`)
    // Burns down by 32 every 16 ms: a breath of 2 litres adds 2000 and is used up after 63 steps,
    // about a second.
    write(energy.current!, flight.energy.toFixed(0))
    // Zero lasts only until the first step after the first breath. The distance then counts from
    // the screen's left edge, where the bird starts at about 120 of 800, so the sign jumps to
    // about 15 metres.
    write(distance.current!, flight.metres ? `${flight.metres}米` : '0.0米')
    // Harmless to repeat, as the model sets its result before it waits for the back end, and with
    // a result it ignores further calls.
    model.flown()
  }
  // The result comes in two stages: first the run alone, then, if the flight could be saved, the
  // best and perhaps a record. The ranking button is left out while hasRankingNews is undefined;
  // false shows it without news.
  return (
    <PageFrame title="" name="小鸟游戏" bar="over" ownScroll onBack={() => model.back()}>
      <BirdScene flight={flight} breath={model.chest} isOn={!isCovered} onFrame={showFlight}>
        <div className={styles.signs}>
          <div className={styles.state}>
            <p ref={round} />
            <dl>
              <dt>能量:</dt>
              <dd ref={energy} />
              <dt>成绩:</dt>
              <dd ref={distance} />
            </dl>
          </div>
          <div className={styles.buttons}>
            <button type="button" className={styles.button} onClick={() => model.showGuide(isInhaled, true)}>
              <Wind size={18} aria-hidden />
              {isInhaled ? '如何吸气' : '如何呼气'}
            </button>
            {model.hasRankingNews !== undefined && (
              <button
                type="button"
                className={styles.button}
                data-news={model.hasRankingNews}
                onClick={() => model.showRanking()}
              >
                <Cup size={22} />
                排行榜
              </button>
            )}
          </div>
        </div>
        {result && (
          <div className={styles.landed}>
            <section className={styles.end} aria-label={result.run}>
              <p className={styles.best}>{result.best}</p>
              <p className={styles.run}>{result.run}</p>
              <p className={styles.record}>
                {result.record && (
                  <span>
                    <Cup size={30} />
                    {result.record}
                  </span>
                )}
              </p>
              <button type="button" className={styles.button} data-look="main" onClick={() => model.leave()}>
                再来一次
              </button>
            </section>
          </div>
        )}
      </BirdScene>
    </PageFrame>
  )
}

/** Each frame anew, so only what has changed. */
function write(element: HTMLElement, text: string) {
  if (element.textContent !== text) element.textContent = text
}

export default pageModule(BirdGameModel, BirdGamePage)
