import { expect, test, vi } from 'vitest'
import { serveRequests } from '../../standin/testing'
import { currentPatient, MeasuredPersons, measuredPersons } from './measuredPersons'
import { beginUserSession } from './session'

const standIn = serveRequests()

test('whoever waits for the persons has them, also when the list is loaded anew meanwhile', async () => {
  await beginUserSession(await standIn.token())
  measuredPersons.clear()
  await standIn.fail({ kind: 'delay', path: 'veridaza/family/contact', delay: 50 })
  const waiting = measuredPersons.load().then((loaded) => [loaded, currentPatient()?.name])
  measuredPersons.load()
  expect(await waiting).toEqual([true, '林晓峰'])

  const tooLate = measuredPersons.load()
  measuredPersons.clear()
  expect(await tooLate).toBe(false)
  expect(measuredPersons.list).toEqual([])
})

test('one odd record hides none of the other persons', async () => {
  await beginUserSession(await standIn.token())
  await standIn.fail({
    kind: 'answer',
    path: 'veridaza/family/contact',
    code: 1,
    data: [null, { id: 7, name: '王小明' }],
  })
  expect(await measuredPersons.load()).toBe(true)
  expect(measuredPersons.list).toMatchObject([{ name: '王小明' }])
})

test('whoever was chosen is still measured when the browser loads the app anew, but not after a logout', async () => {
  const kept = new Map<string, string>()
  vi.stubGlobal('sessionStorage', { getItem: (key: string) => kept.get(key), setItem: kept.set.bind(kept) })
  await beginUserSession(await standIn.token())
  measuredPersons.choose(measuredPersons.list[1]!)
  const nameAfterReload = async () => {
    const persons = new MeasuredPersons()
    await persons.load()
    return persons.current?.name
  }
  expect(await nameAfterReload()).toBe('陈玉兰')
  measuredPersons.clear()
  expect(await nameAfterReload()).toBe('林晓峰')
})
