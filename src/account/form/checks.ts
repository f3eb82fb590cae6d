import { lookupText, type TextKey } from '../../platform/texts'
import { isMobilePhoneNumber } from '../../ui/texts/phoneNumber'

/** 8 to 32 characters of at least two kinds: digits, letters, others. */
const password = /^(?!\d+$)(?![a-zA-Z]+$)(?![^\da-zA-Z]+$).{8,32}$/

export const required = (key: TextKey) => (value: string) => (value === '' ? lookupText(key) : undefined)

export const checks = {
  phone(value: string) {
    if (value === '') return lookupText('shurushoujihao')
    return isMobilePhoneNumber(value) ? undefined : lookupText('shoujihaogeshicuowu')
  },
  code: required('qingshuruyanzhengma'),
  newPassword(value: string) {
    if (value === '') return lookupText('qingshurumima')
    return password.test(value.trim()) ? undefined : lookupText('mimaguize')
  },
  confirmation(value: string, { password }: { password: string }) {
    if (value === '') return lookupText('shuruquerenmima')
    return value === password ? undefined : lookupText('mimabuyizhi')
  },
}
