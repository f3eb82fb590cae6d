import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import { beforeEach, expect, test } from 'vitest'
import { type Database, ensureBreathTables, type SqlValue } from './tables'

const sqlite = await sqlite3InitModule()
let database: Database

beforeEach(() => {
  const memory = new sqlite.oo1.DB(':memory:')
  database = {
    query: async (sql, values) =>
      memory.exec({ sql, bind: values, rowMode: 'object', returnValue: 'resultRows' }) as Record<
        string,
        SqlValue
      >[],
  }
})

const tableNames = async () =>
  (await database.query("SELECT name FROM sqlite_master WHERE name LIKE 'qzv%' ORDER BY name")).map(
    ({ name }) => name,
  )

test('a new database gets both tables, and an old one keeps its rows', async () => {
  expect(await ensureBreathTables(database)).toBe(false)
  expect(await tableNames()).toEqual(['qzv_breath_record', 'qzv_medicine_breath'])

  await database.query('INSERT INTO qzv_breath_record (jzrid, PkFlo, sn) VALUES (?, ?, ?)', [
    12,
    6.5,
    "NE'01",
  ])
  expect(await ensureBreathTables(database)).toBe(true)
  expect(await database.query('SELECT id, jzrid, PkFlo, sn FROM qzv_breath_record')).toEqual([
    { id: 1, jzrid: 12, PkFlo: 6.5, sn: "NE'01" },
  ])
})

test.each(['qzv_breath_record', 'qzv_medicine_breath'])('a missing %s is put back', async (name) => {
  await ensureBreathTables(database)
  await database.query(`DROP TABLE ${name}`)
  await ensureBreathTables(database)
  expect(await tableNames()).toEqual(['qzv_breath_record', 'qzv_medicine_breath'])
})

test('an inhaler record fills in its times and averages', async () => {
  await ensureBreathTables(database)
  await database.query('INSERT INTO qzv_medicine_breath (group_key) VALUES (?)', ['a'])
  const [row] = await database.query('SELECT * FROM qzv_medicine_breath')
  expect(row).toMatchObject({ type: 0, pifr_avg: 0, create_time: expect.stringMatching(/^\d{4}-/) })
})
