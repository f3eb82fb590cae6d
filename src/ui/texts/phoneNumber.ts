export function isMobilePhoneNumber(phone: string): boolean {
  return /^1\d{10}$/.test(phone)
}

/** An account's name as it may be shown; most are phone numbers. */
export const maskAccount = (account: string) => account && `${account.slice(0, 3)}*****${account.slice(7)}`

/** A phone number as it may be shown, with four digits hidden. */
export function maskPhone(phone: string): string {
  if (phone.length !== 11) return '手机格式错误'
  return phone.slice(0, 3) + phone.slice(3).replace(/\d{4}/, '****')
}
