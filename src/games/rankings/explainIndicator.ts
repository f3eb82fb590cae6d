import { showAppDialog } from '../../ui/overlays/appDialog'

const explanations = {
  FVC: '肺活量是指呼吸测试中产生的FVC值，是指最大吸气后，尽力尽快呼出的最大气量，单位为：ml',
  MIP: '吸气肌力是指呼吸测试中产生的MIP值，MIP最大吸气压力高低代表吸气肌所能举起的重量，单位为：cmH2O',
}

/** Tells what matches and rankings compare. */
export const explainIndicator = (indicator: keyof typeof explanations) =>
  showAppDialog({
    message: explanations[indicator],
    buttonMode: 1,
    confirmText: '知道了',
  })
