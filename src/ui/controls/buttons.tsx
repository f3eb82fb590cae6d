import type { ComponentProps } from 'react'
import { phrases } from '../phrases'
import styles from './buttons.module.css'

type ButtonProps = ComponentProps<'button'>

interface PillProps extends ButtonProps {
  /** Stands out among those beside it. */
  filled?: boolean
}

function Button({ look, className = '', filled, children, ...button }: PillProps & { look?: string }) {
  return (
    <button
      type="button"
      className={`${styles.button} ${look} ${className}`}
      data-filled={filled}
      {...button}
    >
      {phrases(children)}
    </button>
  )
}

/** The one main button of a page. */
export function AppButton({ shadow, ...button }: ButtonProps & { shadow?: boolean }) {
  return <Button look={styles.app} data-shadow={shadow} {...button} />
}

/** A second choice; its border takes the colour of its text. */
export function BorderedButton(button: PillProps) {
  return <Button look={styles.bordered} {...button} />
}

/** One of a few choices side by side. The chosen one is filled; one that leads elsewhere is never `chosen`. */
export function ChoiceButton({ chosen, ...button }: ButtonProps & { chosen?: boolean }) {
  return <Button look={styles.choice} aria-pressed={chosen} {...button} />
}

export function OutlinePillButton(button: ButtonProps) {
  return <Button look={styles.outline} {...button} />
}

/** As wide as its text needs. */
export function PillTextButton({ style, ...button }: PillProps) {
  return <Button look={styles.outline} style={{ minWidth: 0, ...style }} {...button} />
}

/** Counts down after a code was sent; the owner holds the seconds. */
export function SmsCodeButton({ countdown, ...button }: ButtonProps & { countdown: number }) {
  return (
    <Button
      look={styles.sms}
      disabled={countdown > 0}
      aria-label={countdown > 0 ? `${countdown}秒后可重新获取` : undefined}
      {...button}
    >
      {countdown > 0 ? countdown : '获取验证码'}
    </Button>
  )
}

/** Stands beside a text, and looks no higher. One that stays `aria-pressed` has done what it says. */
export function SlimButton(button: ButtonProps) {
  return <button type="button" className={styles.slim} {...button} />
}

export function CopyButton(button: ButtonProps) {
  return <SlimButton {...button}>复制</SlimButton>
}
