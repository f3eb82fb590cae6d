import { config } from './config'
import { log } from './log'
import { UserError } from './UserError'

/** How long the phone may look for itself, and how long its last place still serves. */
const PATIENCE = 20_000
const RECENT = 60_000
const ANSWER_TIME = 15_000

interface LocatedRegion {
  readonly province: string
  readonly city: string
  readonly district: string
  readonly street: string
  readonly streetNumber: string
  /** Six digits: two for the province, two for the city in it, two for the district in that. */
  readonly districtCode: string
}

/** Finds out where the phone is; the browser asks the user first. Fails with a text for the user. */
export async function locateRegion(): Promise<LocatedRegion> {
  const { latitude, longitude } = await position()
  try {
    const query = new URLSearchParams({
      output: 'json',
      coordtype: 'wgs84ll',
      location: `${latitude},${longitude}`,
    })
    const response = await fetch(
      new URL(`${config.locationHost}reverse_geocoding/v3/?${query}`, location.origin),
      { signal: AbortSignal.timeout(ANSWER_TIME) },
    )
    const { result } = await response.json()
    const { province, city, district, street, street_number, adcode } = result.addressComponent
    const region = {
      province: asText(province),
      city: asText(city),
      district: asText(district),
      street: asText(street),
      streetNumber: asText(street_number),
      districtCode: asText(adcode),
    }
    // At sea and abroad there is none.
    if (!region.province || !region.city || region.districtCode.length < 6) throw new Error('no region')
    return region
  } catch (error) {
    log('region not found', error)
    throw new UserError('无法自动定位，请手动选择地区')
  }
}

const asText = (value: unknown) => String(value ?? '')

function position(): Promise<GeolocationCoordinates> {
  return new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      ({ code, PERMISSION_DENIED }) =>
        reject(new UserError(code === PERMISSION_DENIED ? '申请定位权限失败' : '请打开手机定位功能')),
      { enableHighAccuracy: true, timeout: PATIENCE, maximumAge: RECENT },
    ),
  )
}
