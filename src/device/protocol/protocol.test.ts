/*
 * Checks the protocol on literal bytes, in both directions. Received bytes go through a real
 * `ReceiveBuffer` and `parseReceivedBytes`, as notifications one after the other, and a recording
 * `tell` collects the reports. The cases compare both these reports and the bytes left in the
 * buffer, so a parser that drops or keeps too much fails as well. Commands are built and compared
 * with their exact bytes, and a run of noise checks that no buffer grows without end.
 */
import { expect, test } from 'vitest'
import { contactPayload, timePayload } from './commands'
import { decodeHexText, firmwareChunkPayload, firmwarePayload } from './firmware'
import { buildFrame, buildWrapHeader } from './frames'
import { buildO2RingReadCommand } from './meters'
import { parseReceivedBytes } from './parseReceivedBytes'
import { ReceiveBuffer } from './ReceiveBuffer'
import type { Tell } from './reports'
import { joinWifiPayload, wifiProblem } from './wifi'

/**
 * `Buffer.from` stops at the first character that isn't hexadecimal, so the spaces between frames
 * have to go first.
 */
const bytes = (hex: string) => Uint8Array.from(Buffer.from(hex.replaceAll(' ', ''), 'hex'))
const hex = (value: Iterable<number>) => Buffer.from([...value]).toString('hex')
const frame = (...payload: number[]) => hex(buildFrame(payload))

/** Feeds the notifications, separated by "|", and answers what was told and what is left unread. */
function receive(text: string, label = 'WC') {
  const buffer = new ReceiveBuffer()
  const told: unknown[][] = []
  const tell: Tell = (name, ...values) => void told.push([name, ...values])
  // Parsing after every notification, not once at the end, is what puts the split cases to the
  // test.
  for (const notification of text.split('|')) {
    buffer.append(bytes(notification))
    parseReceivedBytes(buffer, label, tell)
  }
  return { told, left: hex(buffer.bytes) }
}

// The check byte is FF less the sum of length and payload: for [5] that is FF - (1 + 5) = F9.
test.each([
  [[], 'ff5500ff'],
  [[5], 'ff550105f9'],
  [[2, 2, 1, 3], 'ff550402020103f3'],
])('frames %j', (payload, framed) => {
  expect(hex(buildFrame(payload))).toBe(framed)
})

// 256 is the first length that is refused, as the length byte ends at 255.
test('refuses a payload whose length fits no byte', () => {
  expect(() => buildFrame(new Uint8Array(256))).toThrow(RangeError)
})

/**
 * Length 12, kind 4, then 1, the number 5 in two bytes and the floats 1 and 2. The bytes from the
 * length on add up to 277, which leaves 21 of 256, and 255 - 21 = 234 is the EA at the end.
 */
const SAMPLE = 'ff550c040100053f80000040000000ea'
const sample = ['onBreathePoint', 1, 5, 1, 2]

// Most rows put a sound sample behind the odd bytes, to show that reading goes on after them. In
// the row with a check byte like a start, 2 + 54 + 200 = 256 makes that byte FF, directly before
// the next FF 55. In the row of stored points, 20 bytes hold two points of eight; the half one is
// dropped, and the numbers run on from 7 to 8.
test.each([
  ['a sample', SAMPLE, [sample]],
  ['a sample split anywhere', 'ff|550c|0401|00053f800000400000|00ea', [sample]],
  ['joined frames', SAMPLE + SAMPLE, [sample, sample]],
  ['a frame after noise', `0012${SAMPLE}`, [sample]],
  ['FF FF as the start of a frame', `ffff0109f5${SAMPLE}`, [sample]],
  ['the frame after a damaged one', `ff55010900${SAMPLE}`, [sample]],
  ['a check byte that looks like a start', frame(54, 200) + SAMPLE, [['onDeviceMark'], sample]],
  ['a frame too short for its kind', frame(4, 1) + SAMPLE, [sample]],
  [
    'a sample whose flow is no number',
    frame(4, 1, 0, 4, 0x3f, 0x80, 0, 0, 0x7f, 0xc0, 0, 0) + SAMPLE,
    [sample],
  ],
  ['endless pressure in a vibration', frame(14, 0x7f, 0x80, 0, 0) + SAMPLE, [sample]],
  ['an inhalation', 'ff550c0402012cc1480000bfe0000018', [['onBreathePoint', 2, 300, -12.5, -1.75]]],
  ['the end of a breath', 'ff550407020302ed', [['onBreathMode', 2, 3, 2]]],
  ['the zero point', 'ff5503012005d6', [['onCalibration', 8197]]],
  [
    'vibration',
    'ff55050e41ac0000ff ff55050ebf0000002d',
    [
      ['onExhaleValue', 21.5],
      ['onExhaleValue', -0.5],
    ],
  ],
  [
    'version and charge',
    'ff55020932c2 ff550211509c',
    [
      ['onMcuVersion', 50],
      ['onPowerInfo', 80],
    ],
  ],
  ['a fault', 'ff55020b05ed', [['onDeviceStatus', 5]]],
  ['the wish to be let go', 'ff550112ec', [['onBleDisconnect']]],
  ['the button', 'ff550136c8', [['onDeviceMark']]],
  ['who is measured', 'ff55021901e3', [['onContactSelected']]],
  ['the state of the Wi-Fi', 'ff55022901d3', [['onWifiProvision', 1]]],
  ['an inhaler', 'ff55032c0102cd', [['onMedicineQuery', 1, 2]]],
  [
    'answers to a firmware',
    'ff55029a045f ff55029b0161',
    [
      ['onUpdateCallBack', 4],
      ['onSendUpdateFileCallBack', 1],
    ],
  ],
  ['an account', frame(27, 1, 2, 2, 0x41, 0x42), [['onAccountInfo', 258, 'AB']]],
  ['an account cut short', frame(27, 1, 2, 9, 0x41), [['onAccountInfo', 258, '']]],
  [
    'a stored record without its time',
    frame(28, 0, 0, 1, 0, 1, 2, 3, 4, 5, 1, 0x41),
    [['onOffLineHeadBack', 256, [1, 2, 3, 4, 5], 'A', 0]],
  ],
  [
    'whole stored points only',
    frame(29, 0, 0, 0, 9, 1, 2, 0, 3, 4, 0, 7, ...bytes('3f80000040000000 3f80000040000000 3f800000')),
    [
      ['onOfflineBreathPoints', 9, [1, 2, 3, 4], 7, 1, 2],
      ['onOfflineBreathPoints', 9, [1, 2, 3, 4], 8, 1, 2],
    ],
  ],
])('reads %s', (_, text, told) => {
  // Nothing may be left in any row: damaged and too short frames are taken out of the buffer too.
  expect(receive(text)).toEqual({ told, left: '' })
})

/**
 * Seven bytes of head, 13 of data (0D 00, low byte first) and the CRC make 21, the shortest buffer
 * that is read. The data begin with 62 and 48, which are 98 and 72.
 */
const RING = '5517e800000d0062480000000000000000000000e8'
const nextRing = '5517e800000d00613c00000000000000000000005f'

// The last column is what must stay for the next notification. A pulse above 127 has its top bit
// in another byte: 02 and 3C give 128 + 60 = 188, while 7F alone means no reading. Of 2002 bytes
// without a packet, the last seven stay, since a packet of eight may still begin there.
test.each([
  ['CMS50E', 'eb01023c62000000', [['onOximeterData', 98, 188]], ''],
  ['CMS50E', '0000|eb01|004862000000', [['onOximeterData', 98, 72]], ''],
  ['CMS50E', 'eb01007f62000000', [], ''],
  ['CMS50E', `${'00'.repeat(2000)}eb01`, [], '0000000000eb01'],
  ['CMS50K', 'eb010048620000', [], 'eb010048620000'],
  ['CMS50K', 'eb0102486200000000', [['onOximeterData', 98, 200]], ''],
  ['CMS50K', 'eb01007f62000000', [], ''],
  [
    'O2Ring',
    `${RING}${nextRing}5517`,
    [
      ['onOximeterData', 98, 72],
      ['onOximeterData', 97, 60],
    ],
    '5517',
  ],
  ['O2Ring', `${RING.slice(0, -2)}00${nextRing}`, [['onOximeterData', 97, 60]], ''],
  ['O2Ring', `${RING.slice(0, 20)}|${RING.slice(20)}`, [['onOximeterData', 98, 72]], ''],
  ['RCEM', '000000000105000000008000', [['onBloodPressureRealtime', 128]], ''],
  ['RCEM', '0000000001060000000000000000780050', [['onBloodPressureResult', 120, 80]], ''],
  ['RCEM', '0000000001060000000000', [], ''],
  ['RCEM', '0000000001070000', [['onBloodPressureError', 3]], ''],
  ['RCEM', '0000000004000000', [], ''],
])('reads %s: %s', (label, text, told, left) => {
  expect(receive(text, label)).toEqual({ told, left })
})

test.each(['WC', 'CMS50E', 'CMS50K', 'O2Ring', 'RCEM'])('stands noise from a %s', (label) => {
  const buffer = new ReceiveBuffer()
  let seed = 1
  for (let i = 0; i < 2000; i++) {
    // Many sync bytes, so that noise often looks like a frame.
    const noise = Uint8Array.from({ length: 40 }, () => {
      // A fixed seed gives the same noise in each run, so a failure can be repeated. The product
      // stays below 2^53 and is therefore exact.
      seed = (seed * 48271) % 2147483647
      return [0xff, 0x55, 0xeb, seed & 0xff][seed % 4]
    })
    buffer.append(noise)
    parseReceivedBytes(buffer, label, () => {})
    // The O2Ring's parser keeps the most, up to 1024 bytes; an unfinished frame of a trainer has
    // fewer than 259.
    expect(buffer.bytes.length).toBeLessThan(1100)
  }
})

test('asks an O2Ring with a running number', () => {
  // The last byte is the CRC over the seven before it. The running number goes low byte first, so
  // 256 becomes 00 01.
  expect(hex(buildO2RingReadCommand(0))).toBe('aa17e8000000001b')
  expect(hex(buildO2RingReadCommand(256).subarray(3, 5))).toBe('0001')
})

test('writes the number of the first wrapped frame as FF FF', () => {
  // Storing into bytes wraps: -1 and -1 >> 8 both turn into FF. The length 300 is 012C, written as
  // 2C 01.
  expect(hex(buildWrapHeader(-1, 5, 0x22))).toBe('ffff220500')
  expect(hex(buildWrapHeader(0, 300, 0x33))).toBe('0000332c01')
})

test('tells the trainer the time and who is measured', () => {
  expect(hex(timePayload(0x90abcdef))).toBe('2e90abcdef')
  const person = { id: 42, sex: 1, age: 60, height: 170, weight: 70 }
  // Name and id each follow their own length, and the id goes as the characters of its digits: 42
  // becomes 52, 50.
  expect(contactPayload(3, person, [0xcd, 0xf5])).toEqual([24, 3, 1, 60, 170, 70, 2, 0xcd, 0xf5, 2, 52, 50])
})

test('cuts a firmware image into chunks', () => {
  // A hundred bytes of 10 add up to 1000, the 03E8 behind the length 012C. The last chunk holds
  // the remaining 300 - 256 = 44 bytes, which is 2C.
  const image = new Uint8Array(300).fill(10, 0, 100)
  expect(hex(firmwarePayload(image, 8, 0))).toBe('9a0000012c000003e8080000')
  expect([0, 128, 256].map((offset) => hex(firmwareChunkPayload(image, offset).slice(0, 6)))).toEqual([
    '9b8000000000',
    '9b8000000080',
    '9b2c00000100',
  ])
})

// An odd number of digits, an empty text and a line end within the digits each make the whole file
// unusable.
test.each([
  ['0aFf', '0aff'],
  ['0af', undefined],
  ['', undefined],
  ['0a\n0', undefined],
])('reads the firmware file %j', (text, image) => {
  const read = decodeHexText(new TextEncoder().encode(text))
  expect(read && hex(read)).toBe(image)
})

// The limit counts UTF-8 bytes, not characters: 40 signs of three bytes, 130 letters and 15 bytes
// around them make 265, over the 255 of a frame, though there are only 185 characters.
test.each([
  ['home', 'password', undefined],
  ['a"b,c', '', undefined],
  ['home', 'pass\r\nAT+RST', expect.any(String)],
  ['ho\0me', '', expect.any(String)],
  ['家'.repeat(40), 'p'.repeat(130), expect.any(String)],
])('judges the network %j', (ssid, password, problem) => {
  expect(wifiProblem(ssid, password)).toEqual(problem)
})

test('joins a network with its name and password as they are', () => {
  // The leading 5 is the command byte, 53, seen as a character.
  expect(String.fromCharCode(...joinWifiPayload('a"b', 'c,d'))).toBe('5AT+CWJAP="a"b","c,d"')
})
