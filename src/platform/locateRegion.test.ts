import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../standin/testing'
import { locateRegion } from './locateRegion'

serveRequests()

/** What the phone says when it's asked where it is. */
let answer: (found: PositionCallback, failed: PositionErrorCallback) => void

beforeEach(() => {
  answer = (found) => found({ coords: { latitude: 39.92, longitude: 116.48 } } as GeolocationPosition)
  vi.stubGlobal('navigator', {
    geolocation: { getCurrentPosition: (...callbacks: Parameters<typeof answer>) => answer(...callbacks) },
  })
})

const refusing = (code: number): typeof answer => {
  return (_, failed) => failed({ code, PERMISSION_DENIED: 1 } as GeolocationPositionError)
}

test('names the region around the phone', async () => {
  expect(await locateRegion()).toEqual({
    province: '北京市',
    city: '北京市',
    district: '朝阳区',
    street: '建国路',
    streetNumber: '89号',
    districtCode: '110105',
  })
})

test.each([
  ['申请定位权限失败', 'the user refuses', () => (answer = refusing(1))],
  ['请打开手机定位功能', 'the phone finds no place', () => (answer = refusing(2))],
  ['请打开手机定位功能', 'the phone takes too long', () => (answer = refusing(3))],
  ['无法自动定位，请手动选择地区', 'the service fails', () => serviceAnswers({ status: 302 })],
  [
    '无法自动定位，请手动选择地区',
    'the place belongs to no district',
    () =>
      serviceAnswers({ status: 0, result: { addressComponent: { province: '', city: '', adcode: '0' } } }),
  ],
])('says "%s" when %s', async (text, _, happens) => {
  happens()
  await expect(locateRegion()).rejects.toThrow(text)
})

const serviceAnswers = (data: object) => vi.mocked(fetch).mockResolvedValue(Response.json(data))
