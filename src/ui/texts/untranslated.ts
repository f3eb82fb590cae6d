/** Texts that exist in English only and are shown so on every phone. */
export const untranslatedTexts = {
  chongdianzhong: 'Charging',
  chuanganqiyichang: 'Sensor Abnormal',
  dianliangguodi: 'Low Battery',
  feichangbaoqianchaoshi: 'Far Too Long to Pay',
  qingjianchafatoushifouyichang: 'Please Check Fasting or Abnormal',
  zhidao: 'Got It',
}
