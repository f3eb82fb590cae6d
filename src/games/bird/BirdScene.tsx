import { memo, type ReactNode, useEffect, useRef } from 'react'
import { useFrames } from '../scene/useFrames'
import type { BirdFlight } from './BirdFlight'
import styles from './BirdScene.module.css'
import { BirdStage } from './BirdStage'
import { birdParts, type Layer, layers, nearest, SIGNS } from './pictures'
import leaves from './pictures/leaves.svg'
import ledge from './pictures/ledge.svg'

interface BirdSceneProps {
  flight: BirdFlight
  /** How full the patient's chest is, from 0 to 1. */
  breath: () => number
  isOn: boolean
  onFrame?: () => void
  /** What lies over the picture. `--unit` is as long there as in the world beneath. */
  children?: ReactNode
}

/** The bird and the world it flies through. The flight goes on by the clock, however often the screen is drawn. */
export function BirdScene({ flight, breath, isOn, onFrame, children }: BirdSceneProps) {
  const scene = useRef<HTMLDivElement>(null)
  const stage = useRef<BirdStage>(null)
  useEffect(() => {
    const made = new BirdStage(scene.current!, flight)
    stage.current = made
    const observer = new ResizeObserver(() => made.measure())
    observer.observe(scene.current!)
    return () => observer.disconnect()
  }, [flight])
  useFrames((elapsed) => {
    stage.current?.move(elapsed, breath())
    onFrame?.()
  }, isOn)
  return (
    <div className={styles.scene} ref={scene}>
      <div className={styles.sky} />
      <World />
      <div className={styles.over}>{children}</div>
    </div>
  )
}

const World = memo(() => (
  <div className={styles.world} data-part="world" aria-hidden>
    <div className={styles.pictures} data-part="pictures">
      <div className={styles.sun} />
      {layers.map((layer) => (
        <Strip key={layer.name} {...layer} />
      ))}
      <img src={ledge} alt="" className={styles.ledge} data-part="ledge" />
      <img src={leaves} alt="" className={styles.leaves} data-part="leaves" />
      {Array.from({ length: SIGNS }, (_, at) => (
        <div key={at} className={styles.sign} data-part="sign" />
      ))}
      <div className={styles.shadow} data-part="shadow" />
      <div className={styles.bird} data-part="bird">
        {birdParts.map(({ name, picture, box, joint }) => (
          <img
            key={name}
            src={picture}
            alt=""
            data-part={name}
            style={{ ...boxOf(box), transformOrigin: `${joint[0] - box[0]}px ${joint[1] - box[1]}px` }}
          />
        ))}
      </div>
      <Strip {...nearest} />
    </div>
  </div>
))

const Strip = ({ name, pictures, width, top, height }: Layer) =>
  pictures.map((picture, at) => (
    <img key={at} src={picture} alt="" data-part={name} style={boxOf([0, top, width + OVERLAP, height])} />
  ))

/** So that no gap shows where two pictures of a strip meet between pixels. */
const OVERLAP = 0.8

function boxOf([left, top, width, height]: readonly number[]) {
  return { left, top, width, height }
}
