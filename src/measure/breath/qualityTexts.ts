/*
 * Puts the flags of a breath and the quality word of a test into words, for a whole test with a
 * colour. The word holds breath flags in its lowest three bits, test flags at 16 and 32, and three
 * grades of four bits each from bit 8 up. An exhale test is judged by the worst of these, an
 * inhale test only lists what was found, and other train models get nothing. The unknown word -1
 * has every bit set, so it must be caught before any bit is read.
 */
import { isChineseLocale, lookupText } from '../../platform/texts'
import { isInhaled, isLungTest, isTraining, TestFlag, TrainModel, TrialFlag } from './codes'

export interface ColoredText {
  text: string
  /** Without one the text keeps the colour around it. */
  color?: string
}

const GREY = '#BFC1D4'
const GREEN = '#00FF00'
const ORANGE = '#F06C12'
const RED = '#F00918'

/**
 * A worse grade is a larger number, so `Math.max` finds the worst one, and the hex digit is also
 * the letter shown.
 */
const GRADE_A = 0xa
const GRADE_B = 0xb
const GRADE_C = 0xc
const GRADE_D = 0xd
const GRADE_F = 0xf

/** The quality word of a test whose quality isn't known. */
const UNKNOWN = -1

/** What the patient is told after a breath. */
export function trialQcMessage(flags: number, trainModel: number): string {
  const messages: string[] = []
  if (flags & TrialFlag.slowStart) messages.push(lookupText('weituipianda'))
  if (flags & TrialFlag.coughOrPause) {
    messages.push(lookupText(isTraining(trainModel) ? 'zhekouqiweidaobiao' : 'jianceguochengzhong'))
  }
  if (flags & TrialFlag.incompleteEnd && (isLungTest(trainModel) || isTraining(trainModel))) {
    messages.push(lookupText(isInhaled(trainModel) ? 'weiqiweixijin' : 'weiqiweitujin'))
  }

  // With no message the joined text is empty, and the patient is told to rest before the next
  // breath.
  return messages.join('、') || lookupText('xiuxiyixiazhunbei')
}

/** The grade of an exhale test as a whole, "A" to "F". Other tests have none. */
export function expiratoryGradeText(qcWord: number, trainModel: number): string | undefined {
  // Taken as bits, -1 would come out as an F.
  if (trainModel !== TrainModel.exhaleTest || qcWord === UNKNOWN) return undefined
  return expiratoryGrade(qcWord).toString(16).toUpperCase()
}

/** The worst of what the quality word holds. */
function expiratoryGrade(qcWord: number): number {
  // For 0xaca50 the five values are A, B for the peak flows, A, C and A, so the whole is C. The
  // incomplete-end bit is not looked at here; the end counts through its own grade at bit 16.
  return Math.max(
    qcWord & (TrialFlag.slowStart | TrialFlag.coughOrPause) ? GRADE_F : GRADE_A,
    qcWord & TestFlag.peakFlow ? GRADE_B : GRADE_A,
    (qcWord >> 8) & 0xf,
    (qcWord >> 12) & 0xf,
    (qcWord >> 16) & 0xf,
  )
}

/** The quality of a finished test in words. */
export function qcResultSpans(qcWord: number, trainModel: number): ColoredText[] {
  if (trainModel === TrainModel.inhaleTest) return [{ text: inhaleText(qcWord), color: GREY }]
  if (trainModel === TrainModel.exhaleTest) return exhaleSpans(qcWord)
  return []
}

function inhaleText(qcWord: number): string {
  if (qcWord === UNKNOWN) return lookupText('xiqiweizhijieguo')

  const differing: string[] = []
  if (qcWord & TestFlag.inhaledVolume) differing.push(lookupText('yonglixiqifeihuoliang'))
  if (qcWord & TestFlag.peakFlow) differing.push(lookupText('fengzhixiqiliuliang'))

  const faults: string[] = []
  if (qcWord & TrialFlag.slowStart) faults.push(lookupText('weituipianda'))
  if (qcWord & TrialFlag.coughOrPause) faults.push(lookupText('jianceguochengzhong'))
  if (qcWord & TrialFlag.incompleteEnd) faults.push(lookupText('weiqiweixijin'))

  if (!differing.length && !faults.length) return lookupText('xiqijibenmanzudengji')

  const start = `${lookupText('breatheIn')}：`
  if (!differing.length) return start + faults.join('、')

  const repeatability = `${start + differing.join('、')}, ${lookupText('zuijiashaoda')}`
  // Only this ending gets a full stop, in the style of the language; a list of faults has none.
  if (!faults.length) return `${repeatability}${isChineseLocale() ? '。' : '.'} `
  return `${repeatability}，${faults.join('、')}`
}

function exhaleSpans(qcWord: number): ColoredText[] {
  if (qcWord === UNKNOWN) return [{ text: lookupText('huqiweizhi') }]

  const grade = expiratoryGrade(qcWord)
  if (grade <= GRADE_C) return [{ text: lookupText('kejieshoujieguo'), color: GREEN }]
  if (grade === GRADE_D) return [{ text: `(${lookupText('bukekaodejieguo')}）`, color: ORANGE }]

  // Each piece has to end in one separator character, because the last character of the list is
  // cut off below. The slow-start text is added without one and has to bring its own.
  let faults = ''
  if (qcWord & TrialFlag.slowStart) faults += lookupText('weikuaisu')
  if (qcWord & TrialFlag.coughOrPause) faults += `${lookupText('jianceguochengzhongkesou')}、`
  if (qcWord & TrialFlag.incompleteEnd) faults += `${lookupText('weiqiweitujin')}！、`

  return [
    { text: faults ? `(${faults.slice(0, -1)})` : lookupText('weidaddaosheding'), color: RED },
    { text: `\n${lookupText('chongxinceshi')}`, color: RED },
  ]
}
