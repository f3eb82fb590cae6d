/** What a session on the trainer was (`train_model`); the back end and every list use these codes. */
export const TrainModel = {
  inhaleTest: 1,
  exhaleTest: 2,
  inhaleTraining: 3,
  exhaleTraining: 4,
  maximalVentilation: 6,
  vibration: 10,
  inhalerAssessment: 14,
  inhalerTraining: 15,
  coughPeakFlow: 16,
} as const

/** Where a session was started (`source`). */
export const ReportSource = {
  test: 1,
  setup: 2,
  skill: 3,
  tree: 4,
  bird: 5,
  vibration: 6,
  rehab: 8,
  plan: 9,
} as const
export type ReportSource = (typeof ReportSource)[keyof typeof ReportSource]

/** The two tests whose breaths are graded and repeated. */
export const isLungTest = (trainModel: number) =>
  trainModel === TrainModel.inhaleTest || trainModel === TrainModel.exhaleTest

export const isTraining = (trainModel: number) =>
  trainModel === TrainModel.inhaleTraining || trainModel === TrainModel.exhaleTraining

export const isInhaled = (trainModel: number) =>
  trainModel === TrainModel.inhaleTest || trainModel === TrainModel.inhaleTraining

/** What can be wrong with a single breath; the bits of its `qcCode`. */
export const TrialFlag = { incompleteEnd: 1, coughOrPause: 2, slowStart: 4 } as const

/** Where the best two breaths of a test differ too much; further bits of the test's quality word. */
export const TestFlag = { peakFlow: 16, inhaledVolume: 32 } as const
