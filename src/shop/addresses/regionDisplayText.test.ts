import { expect, test } from 'vitest'
import { regionChoiceForCode } from '../../ui/pickers/regionTable'
import { regionDisplayText } from './regionDisplayText'

test.each([
  ['110101', ['110000', '110100', '110101'], '北京市北京城区东城区'],
  ['110100', ['110000', '110100', undefined], '北京市北京城区'],
  ['350000', ['350000', undefined, undefined], '福建省'],
  ['341871', ['340000', '341800', '341871'], '安徽省宣城市宣城市经济开发区'],
  ['500229', ['500000', '500200', '500229'], '重庆市重庆郊县城口县'],
  ['999999', [undefined, undefined, undefined], ''],
  ['', [undefined, undefined, undefined], ''],
])('the code %j names a region on each level', (code, codes, text) => {
  const region = regionChoiceForCode(code)
  expect([region.provinceId, region.cityId, region.areaId]).toEqual(codes)
  expect(regionDisplayText(region)).toBe(text)
})

test('a city that is a province too is named once', () => {
  const region = { provinceName: '北京市', cityName: '北京市', areaName: '东城区' }
  expect(regionDisplayText(region)).toBe('北京市东城区')
})
