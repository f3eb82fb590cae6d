/** What the back end's codes for the state of a consultation mean to the patient. */
export const consultationStates: Readonly<Record<string, string>> = {
  0: '待付款',
  1: '待接诊',
  2: '接诊中',
  4: '已完成',
  5: '已取消',
}
