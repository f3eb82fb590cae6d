/** Why these can't be sent, if anything is wrong. Whether the number exists only the back end knows. */
export function realNameProblem(name: string, idNumber: string): string | undefined {
  if (name.length < 2) return '请完善信息'
  return idNumber.length < 18 ? '身份证号码格式不正确' : undefined
}
