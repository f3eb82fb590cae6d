/** First byte of what the app sends to the trainer. */
export const Command = {
  calibrate: 1,
  measure: 2,
  train: 3,
  stop: 5,
  version: 9,
  power: 17,
  trainExhale: 19,
  prepare: 20,
  setContact: 24,
  selectContact: 25,
  clearContact: 26,
  vibration: 35,
  wifiStatus: 41,
  time: 46,
  joinWifi: 53,
  firmware: 154,
  firmwareData: 155,
} as const

/** First byte of what the trainer reports. */
export const Report = {
  calibration: 1,
  breathPoint: 4,
  breathMode: 7,
  version: 9,
  status: 11,
  /** One pressure value: 500 a second while it vibrates. */
  exhaleValue: 14,
  power: 17,
  disconnect: 18,
  contactSet: 24,
  contactSelected: 25,
  account: 27,
  offlineHead: 28,
  offlinePoints: 29,
  wifi: 41,
  medicine: 44,
  /** The button on the trainer. */
  mark: 54,
  firmware: 154,
  firmwareData: 155,
} as const

/** Direction of a breath, in commands and reports alike. */
export const Direction = { inhale: 1, exhale: 2 } as const

/** The vibration therapy and the measurement as if through an inhaler have numbers of their own where a direction stands. */
export const VIBRATION_MODE = 8
export const INHALER_MODE = 21
