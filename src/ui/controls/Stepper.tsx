import { Minus, Plus } from 'lucide-react'
import { useEffect, useRef } from 'react'
import styles from './Stepper.module.css'

const BEGINS_AFTER = 500
const EACH = 100

type Step = 1 | -1

interface StepperProps {
  /** What is counted, for screen readers. */
  label: string
  value: number
  /** Where it ends. */
  most?: number
  /** Gets each step. Whether it's taken is the model's business. */
  onStep: (step: Step) => void
  /** A button that is held goes on stepping. Hears when that begins. */
  onHold?: (step: Step) => void
}

/** A number between a button for less and one for more. */
export function Stepper({ label, value, most, onStep, onHold }: StepperProps) {
  return (
    <fieldset className={styles.stepper} aria-label={label}>
      <StepButton step={-1} onStep={onStep} onHold={onHold} isFaint={value <= 1} />
      <output>{value}</output>
      <StepButton step={1} onStep={onStep} onHold={onHold} isFaint={most !== undefined && value >= most} />
    </fieldset>
  )
}

interface StepButtonProps extends Pick<StepperProps, 'onStep' | 'onHold'> {
  step: Step
  isFaint?: boolean
}

function StepButton({ step, onStep, onHold, isFaint }: StepButtonProps) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  /** Letting go of a mouse button is a click as well, but no step more. */
  const isHeld = useRef(false)
  const takeStep = useRef(onStep)
  takeStep.current = onStep
  const stop = () => clearTimeout(timer.current)
  useEffect(() => () => clearTimeout(timer.current), [])
  const goOn = () => {
    takeStep.current(step)
    timer.current = setTimeout(goOn, EACH)
  }
  const hold = {
    onPointerDown: () => {
      stop()
      isHeld.current = false
      timer.current = setTimeout(() => {
        isHeld.current = true
        onHold?.(step)
        goOn()
      }, BEGINS_AFTER)
    },
    onPointerUp: stop,
    onPointerLeave: stop,
    onPointerCancel: stop,
    onContextMenu: (event: { preventDefault: () => void }) => event.preventDefault(),
  }
  const Icon = step === 1 ? Plus : Minus
  return (
    <button
      type="button"
      aria-label={step === 1 ? '增加' : '减少'}
      data-faint={isFaint}
      onClick={() => isHeld.current || onStep(step)}
      {...(onHold && hold)}
    >
      <Icon size={16} aria-hidden />
    </button>
  )
}
