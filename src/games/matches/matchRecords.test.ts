import { expect, test } from 'vitest'
import { PkConfig, PkMatch } from './matchRecords'

test("one player or duration that can't be read costs nobody the match", () => {
  expect(PkMatch.fromJson({ player: [{ id: 1 }, { id: 'two' }, null] }).player).toMatchObject([{ id: 1 }])
  const pk_time_list = [{ value: '2' }, { value: 'long' }]
  expect(PkConfig.fromJson({ pk_time_list }).pk_time_list).toMatchObject([{ value: 2 }])
})
