import type { Characteristic, PeripheralService } from '../platform/bluetooth'

/** What a device speaks: the first three are trainers, the last one measures blood pressure, the others are oximeters. */
export type ProtocolLabel = 'WC' | 'WB' | 'NE' | 'CMS50E' | 'CMS50K' | 'O2Ring' | 'RCEM'

/** `notify` brings the data; commands go to `command`, and what surrounds or starts them to `write`. */
export type Role = 'notify' | 'indicate' | 'write' | 'command'

export type Characteristics = Partial<Record<Role, Characteristic>>

interface Family {
  readonly service: string
  /** Answers nothing for a device that only looks like one of the family. */
  readonly label: (deviceName: string) => ProtocolLabel | undefined
  readonly roles: Readonly<Record<string, Role>>
}

/** The address of a service or characteristic that has a short number. */
const short = (number: string) => `0000${number}-0000-1000-8000-00805f9b34fb`

/** What a service tells about the device that offers it. */
const families: readonly Family[] = [
  {
    service: short('ffe0'),
    label: () => 'WC',
    roles: { [short('ffe1')]: 'notify', [short('ffe2')]: 'command' },
  },
  {
    service: 'a08f7710-c37c-11e3-99cc-0228ac012a70',
    label: () => 'WB',
    roles: {
      'b34ae89e-c37c-11e3-940e-0228ac012a70': 'notify',
      'bb8a27e2-c37c-11e3-b954-0228ac012a70': 'indicate',
      'bb8a27e3-c37c-11e3-b954-0228ac012a70': 'write',
      'bb8a27e0-c37c-11e3-b953-0228ac012a70': 'command',
    },
  },
  {
    service: short('a002'),
    label: () => 'NE',
    roles: { [short('c305')]: 'notify', [short('c303')]: 'command' },
  },
  {
    service: short('ff12'),
    label: cms50Label,
    roles: { [short('ff02')]: 'notify', [short('ff01')]: 'write' },
  },
  {
    service: '14839ac4-7d7e-415c-9a42-167340cf2339',
    label: () => 'O2Ring',
    roles: {
      '0734594a-a8e7-4b1a-a6b1-cd5243059a57': 'notify',
      '8b00ace7-eb0b-49b0-bbe9-9aee0a26e1a3': 'write',
    },
  },
  {
    service: short('fff0'),
    label: () => 'RCEM',
    roles: { [short('fff1')]: 'notify', [short('fff2')]: 'write' },
  },
]

function cms50Label(deviceName: string): ProtocolLabel | undefined {
  if (/^SpO20[18]/.test(deviceName)) return 'CMS50E'
  if (deviceName.startsWith('SpO209')) return 'CMS50K'
}

export const SERVICES = families.map((family) => family.service)

/** The service and characteristics of a device that speaks this protocol under this name. */
export function familyOf(label: ProtocolLabel, deviceName: string): Pick<Family, 'service' | 'roles'> {
  return families.find((family) => family.label(deviceName) === label)!
}

export interface Discovery {
  readonly label: ProtocolLabel | ''
  readonly characteristics: Characteristics
}

/** Finds out what a device speaks. An unknown device has no label and no characteristics. */
export function recognise(services: readonly PeripheralService[], deviceName: string): Discovery {
  let label: ProtocolLabel | '' = ''
  const characteristics: Characteristics = {}
  for (const service of services) {
    const family = families.find((known) => known.service === service.uuid)
    const found = family?.label(deviceName)
    if (!family || !found) continue
    label = found
    for (const characteristic of service.characteristics) {
      const role = family.roles[characteristic.uuid]
      if (role) characteristics[role] = characteristic
    }
  }
  return { label, characteristics }
}
