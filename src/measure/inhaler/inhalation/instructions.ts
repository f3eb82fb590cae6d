import { lookupText } from '../../../platform/texts'
import { type InhalerDevice, needsPress } from '../InhalerDevice'

const CHILD = 14

/** How to inhale from this inhaler. Without an age the patient counts as grown up. */
export function inhalerInstruction(device: InhalerDevice, age = Infinity): string {
  if (!needsPress(device)) return instructions.powder
  if (device.type_title !== 'pMDI') return instructions.other
  return age > CHILD ? instructions.spray : instructions.childsSpray
}

export const holdPrompt = (seconds: number) => `尽可能屏气${seconds}秒`

export const nextPrompt = () => lookupText('zhunbeixidiyikouqi')

const instructions = {
  powder: '远离咬嘴，尽可能充分呼气。含住咬嘴，快速用力吸气(2-3秒)。在停止吸气后，屏气5-10秒。缓慢呼气。',
  spray:
    '远离咬嘴，尽可能充分呼气。含住咬嘴，缓慢深吸气的同时点击确认键，并继续吸气4-5秒。在停止吸气后，屏气5-10秒。缓慢呼气',
  childsSpray:
    '远离咬嘴，尽可能充分呼气。含住咬嘴，缓慢深吸气的同时点击确认键，并继续吸气2-3秒。在停止吸气后，屏气5-10秒。缓慢呼气',
  other:
    '远离咬嘴，尽可能充分呼气。含住咬嘴，缓慢深吸气的同时点击确认键，继续缓慢且尽可能长时间地吸气。在停止吸气后，屏气5-10秒。缓慢呼气',
}

/** What is spoken while somebody inhales, with the usual holds. */
export const inhalerPrompts = () => [
  ...Object.values(instructions),
  holdPrompt(5),
  holdPrompt(10),
  nextPrompt(),
]
