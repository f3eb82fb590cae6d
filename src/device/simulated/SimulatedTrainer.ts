/*
 * Plays the trainer's side of the protocol: bytes written by the app are gathered into frames, and
 * `obey` answers each command or starts a run. A run alternates between waiting in `await` and
 * sending samples in `streamBreath`, until its breaths are used up. Its timers belong to
 * `activity`, which `begin` disposes of and replaces, so a new run, leaving or a lost connection
 * silences the old one. `startBreath` is set only during a wait and `stopBreath` only during a
 * breath, which is how outside calls know what they can do.
 */
import { BaseModel } from '../../ui/BaseModel'
import type { Role } from '../deviceFamilies'
import { floatBytes, uint16Bytes } from '../protocol/bytes'
import { Command, Direction, INHALER_MODE, Report, VIBRATION_MODE } from '../protocol/codes'
import { buildFrame, scanFrames } from '../protocol/frames'
import { ReceiveBuffer } from '../protocol/ReceiveBuffer'
import {
  type Breath,
  coughs,
  forcedExhalation,
  forcedInhalation,
  inhalerBreath,
  trainingBreath,
} from './breaths'
import { FirmwareReceiver } from './FirmwareReceiver'
import { SimulatedDevice } from './SimulatedDevice'

const SAMPLE_TIME = 0.02
/**
 * In seconds, like the one above. The timer in `stream` ticks every 20 ms, so a tick carries about
 * ten of these samples but one of a breath.
 */
const VIBRATION_SAMPLE_TIME = 0.002
/** Nobody breathes sooner after a start, and pages count on it. */
const FIRST_BREATH_AFTER = 2500
/**
 * Milliseconds before the next breath, and before the repetition of a stopped one.
 */
const REST = 2500

interface Run {
  readonly mode: number
  /**
   * Called anew for each breath, with numbers from 1 to `total`; a repeated breath keeps its
   * number.
   */
  readonly total: number
  readonly breath: (number: number) => Breath
}

/** The breathing trainer: answers every command of the app, and breathes for whoever holds it. */
export class SimulatedTrainer extends SimulatedDevice {
  battery = 80
  mcuVersion = 50
  zeroPoint = 8195
  /** Seconds since 1970, as the app has set it. */
  clock = 0
  readonly contacts = new Map<number, readonly number[]>()
  selectedContact?: number

  private readonly received = new ReceiveBuffer()
  private readonly firmware = new FirmwareReceiver(this)
  /**
   * Set by an opening header, filled by the frame that follows, and used up by the closing header.
   */
  private wrapped?: { sequence: number; frame?: Uint8Array }
  /**
   * Set by a calibration and cleared by the next test in either direction, so only an exhalation
   * that directly follows makes the patient cough.
   */
  private coughNext = false
  /**
   * Counts on across runs, because each inhaler run has just one breath and would otherwise repeat
   * the same strength.
   */
  private inhalations = 0
  private wifiResult = 0
  private vibration = { frequency: 12, level: 0 }
  /** What the trainer is doing; its timers end with it. */
  private activity = new BaseModel()
  private startBreath?: () => void
  private stopBreath?: () => void
  /** After an inhalation the trainer waits for another one, without being told to. */
  private goesOn = false

  /** Starts the next breath of a test or training at once. */
  breathe() {
    this.startBreath?.()
  }

  /** The patient stops in the middle of a breath. The trainer doesn't count it, and waits for another one. */
  stopBreathing() {
    this.stopBreath?.()
  }

  /** Ends the test, training or therapy, as if someone did so on the trainer. */
  leaveRun() {
    this.begin()
    this.reportIdle()
  }

  pressButton() {
    this.report(Report.mark)
  }

  reportStatus(code: number) {
    this.report(Report.status, code)
  }

  askToDisconnect() {
    this.report(Report.disconnect)
  }

  protected disconnected() {
    this.begin()
    // Half a frame left from this connection would otherwise be joined to the first bytes of the
    // next.
    this.received.clear()
  }

  /** Frames to a "WB" trainer count only between their two headers. */
  protected written(role: Role, bytes: Uint8Array, acknowledged: boolean) {
    // Writes must be acknowledged for the role "write" and for every role of a "WC" trainer, and
    // must not be in the other cases.
    if (acknowledged !== (role === 'write' || this.label === 'WC')) throw new Error('Not supported')
    if (this.label !== 'WB') return this.read(bytes)
    if (role === 'command') {
      if (this.wrapped) this.wrapped.frame = bytes
      return
    }
    // Both numbers have the low byte first: 0x2c, 0x01 is 44 + 256 = 300.
    const sequence = bytes[0] + 256 * bytes[1]
    const length = bytes[3] + 256 * bytes[4]
    if (bytes[2] === 0x22) {
      this.wrapped = { sequence }
      return
    }
    const { wrapped } = this
    // Forgotten before the comparison, so a second closing header can't run the frame again. A
    // frame whose length or sequence doesn't match is dropped without an answer.
    this.wrapped = undefined
    if (wrapped?.frame?.length === length && wrapped.sequence === sequence) this.read(wrapped.frame)
  }

  private read(bytes: Uint8Array) {
    this.received.append(bytes)
    scanFrames(this.received, (code, body) => this.obey(code, Array.from(body.subarray(1, -1))))
  }

  private obey(code: number, values: readonly number[]) {
    switch (code) {
      case Command.calibrate:
        this.coughNext = true
        return this.report(Report.calibration, ...uint16Bytes(this.zeroPoint))
      case Command.measure:
        return values[0] === VIBRATION_MODE ? this.vibrate(values) : this.test(values[0])
      case Command.train:
      case Command.trainExhale:
        return this.train(code, values)
      case Command.stop:
        // A trainer that goes on by itself drops only the current breath. Between breaths there is
        // nothing to drop, so the same command ends the run.
        return this.goesOn && this.stopBreath ? this.stopBreath() : this.leaveRun()
      case Command.version:
        return this.report(Report.version, this.mcuVersion)
      case Command.power:
        return this.report(Report.power, this.battery)
      case Command.setContact:
        this.contacts.set(values[0], values.slice(1))
        return this.report(Report.contactSet, values[0])
      case Command.selectContact:
        this.selectedContact = values[0]
        return this.report(Report.contactSelected, values[0])
      case Command.clearContact:
        this.contacts.delete(values[0])
        return
      case Command.vibration:
        this.vibration = { frequency: values[0], level: values[1] }
        return
      case Command.time:
        // High byte first: 1, 2 gives 258. Multiplying avoids the signed 32 bits of a shift, which
        // would turn large times negative.
        this.clock = values.reduce((time, byte) => time * 256 + byte, 0)
        return
      case Command.joinWifi:
        return this.joinWifi(new TextDecoder().decode(Uint8Array.from(values)))
      case Command.wifiStatus:
        return this.report(Report.wifi, this.wifiResult)
      case Command.firmware:
        return this.firmware.command(values)
      case Command.firmwareData:
        return this.firmware.data(values)
    }
  }

  report(kind: number, ...values: readonly number[]) {
    this.send(buildFrame([kind, ...values]))
  }

  private reportIdle() {
    this.report(Report.breathMode, 0, 0, 0)
  }

  private begin(): BaseModel {
    // Disposing comes first, as the closures cleared below still refer to the old activity.
    this.activity.dispose()
    this.activity = new BaseModel()
    this.startBreath = undefined
    this.stopBreath = undefined
    this.goesOn = false
    return this.activity
  }

  private test(direction: number) {
    const { patient } = this.simulation
    const cough = this.coughNext && direction === Direction.exhale
    this.coughNext = false
    const maneuver = direction === Direction.inhale ? forcedInhalation : cough ? coughs : forcedExhalation
    this.run({ mode: direction, total: 3, breath: (number) => maneuver(patient, number) })
  }

  private train(code: number, [mode, kind, automaticLoad, load, total]: readonly number[]) {
    // For an inhaler the same two bytes mean its load and the seconds to inhale.
    if (kind === INHALER_MODE) return this.measureInhalation(automaticLoad, load)
    // Mode 2 gives the load directly; otherwise it comes in tens, so 3 means 30 cmH2O.
    const cmH2O = mode === 2 ? load : 10 * automaticLoad
    this.run({
      mode: code === Command.trainExhale ? 4 : 3,
      total,
      breath: () => trainingBreath(this.simulation.patient, cmH2O),
    })
  }

  private measureInhalation(load: number, seconds: number) {
    this.report(Report.breathMode, INHALER_MODE, 1, 1)
    const breath = () => inhalerBreath(this.simulation.patient, load, seconds, ++this.inhalations)
    this.run({ mode: INHALER_MODE, total: 1, breath })
    // Has to follow `run`, whose `begin` resets it.
    this.goesOn = this.name.includes('GA')
  }

  private run(run: Run) {
    this.begin()
    this.await(run, 1, FIRST_BREATH_AFTER)
  }

  private await(run: Run, number: number, milliseconds: number) {
    const { activity } = this
    const start = () => {
      // When `breathe()` comes before the timer, the timer must not start the same breath a second
      // time.
      cancel()
      this.startBreath = undefined
      this.streamBreath(run, number)
    }
    // Read once for each wait: switching it off later doesn't hold back a breath already
    // scheduled.
    const cancel = this.simulation.breathesByItself ? activity.after(milliseconds, start) : () => {}
    this.startBreath = start
  }

  private streamBreath(run: Run, number: number) {
    const breath = run.breath(number)
    const frameOf = (point: number) => {
      const sample = breath(point * SAMPLE_TIME)
      if (!sample) return undefined
      const { pressure, flow } = sample
      return [Report.breathPoint, number, ...uint16Bytes(point), ...floatBytes(pressure), ...floatBytes(flow)]
    }
    const stop = this.stream(SAMPLE_TIME, frameOf, () => {
      this.stopBreath = undefined
      // With a total of 3, the first breath leaves 2. After the last one the idle report follows
      // 100 ms later.
      const remaining = run.total - number
      this.report(Report.breathMode, run.mode, run.total, remaining)
      if (remaining > 0) this.await(run, number + 1, REST)
      else this.activity.after(100, () => this.reportIdle())
    })
    this.stopBreath = () => {
      stop()
      this.stopBreath = undefined
      // The same number again, so a stopped breath doesn't reduce what remains.
      this.await(run, number, REST)
    }
  }

  /**
   * Asks for each sample that is due, and sends all frames of a moment in one notification. An empty payload stands
   * for a moment without a sample, none at all for the end. Answers how to stop before.
   */
  private stream(
    sampleTime: number,
    payloadOf: (point: number) => readonly number[] | undefined,
    ended = () => {},
  ): () => void {
    const started = performance.now()
    let point = 0
    const stop = this.activity.every(20, () => {
      // Counted from the time elapsed rather than from ticks, so a late tick catches up and no
      // sample is lost.
      const due = (performance.now() - started) / 1000 / sampleTime
      const frames: number[] = []
      // Starts empty rather than undefined, so that a tick with nothing due isn't taken for the
      // end.
      let payload: readonly number[] | undefined = []
      while (payload && point < due) {
        payload = payloadOf(point++)
        if (payload?.length) frames.push(...buildFrame(payload))
      }
      // Samples gathered before the end still go out ahead of what `ended` reports.
      if (frames.length) this.send(frames)
      if (payload) return
      stop()
      ended()
    })
    return stop
  }

  /** Blows for 3.5 seconds out of 6, with the valve opening and closing. */
  private vibrate([, level, frequency, levelValue]: readonly number[]) {
    this.vibration = { frequency: level ? 12 : frequency, level: levelValue }
    this.begin()
    this.report(Report.breathMode, VIBRATION_MODE, 1, 1)
    let phase = 0
    this.activity.after(1500, () =>
      this.stream(VIBRATION_SAMPLE_TIME, (point) => {
        const time = (point * VIBRATION_SAMPLE_TIME) % 6
        // An empty payload keeps the stream alive through the pause; this therapy runs until
        // `begin` disposes of its activity.
        if (time > 3.5) return []
        // Summed up step by step, so the wave doesn't jump when a command changes the frequency
        // midway.
        phase += 2 * Math.PI * this.vibration.frequency * VIBRATION_SAMPLE_TIME
        // A higher level lowers the resistance: 0 gives 24, 180 gives 12.
        const resistance = 24 - this.vibration.level / 15
        const turbulence = 0.2 * Math.random()
        return [Report.exhaleValue, ...floatBytes(resistance + 5 * Math.sin(phase) + turbulence)]
      }),
    )
  }

  /** A password of the right length is right. */
  private joinWifi(text: string) {
    const password = text.match(/^AT\+CWJAP=".*","(.*)"$/s)?.[1]
    this.wifiResult = 0
    // An empty password passes, while one of 1 to 7 characters leaves the result at 0.
    if (password === undefined || (password && password.length < 8)) return
    // Not a timer of `activity`, so starting or leaving a run doesn't cancel the join.
    setTimeout(() => {
      this.wifiResult = 1
    }, 6000)
  }
}
