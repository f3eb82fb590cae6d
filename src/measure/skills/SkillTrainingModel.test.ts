import { beforeEach, expect, test, vi } from 'vitest'
import { ApiResult, apiFailureResponse } from '../../api'
import { testPage } from '../../navigation/testPage'
import { SkillTrainingModel } from './SkillTrainingModel'

const apiGet = vi.hoisted(() => vi.fn())
vi.mock('../../api', async (original) => ({ ...(await original<object>()), apiGet }))

let page: SkillTrainingModel

beforeEach(() => {
  page = new SkillTrainingModel(testPage({ gameRecordId: 7 }))
})

const load = (...skills: [config: object, finishedDays: number][]) => {
  const data = { skills: skills.map(([cfgskill, finished_days]) => ({ cfgskill, finished_days })) }
  apiGet.mockResolvedValueOnce(new ApiResult({ code: 1, data }))
  return page.load()
}

test.each([
  [
    { type: 1, train_type: 1, difficulty_level: 2, times_each_group: 10 },
    { trainModel: 3, trainType: 1, level: 2, breathCount: 10 },
  ],
  [
    { type: 2, train_type: 2, target_load: 15, difficulty_level: 2, times_each_group: 8 },
    { trainModel: 4, trainType: 2, level: 15, breathCount: 8 },
  ],
  [
    { type: 1, train_type: 1 },
    { trainModel: 3, trainType: 1, level: 1, breathCount: 6 },
  ],
  [{ type: 2 }, { trainModel: 4, trainType: 2, level: 6, breathCount: 6 }],
])('the plan %j is trained as %j', async (plan, training) => {
  await load([plan, 3])
  page.choose(plan.type === 1 ? 3 : 4)
  expect(page.training).toEqual({ ...training, source: 3 })
})

test('the chosen skill shows its new progress, in whatever order the next list comes', async () => {
  await load([{ type: 1 }, 3], [{ type: 2 }, 5])
  page.choose(4)
  await load([{ type: 2 }, 6], [{ type: 1 }, 3])
  expect(page.skill?.finished_days).toBe(6)

  apiGet.mockResolvedValueOnce(apiFailureResponse())
  await page.load()
  expect(page).toMatchObject({ skill: { finished_days: 6 }, hasFailed: false })
})

test('without a network one trains by default values, but a skill that isn’t there can’t be trained', async () => {
  apiGet.mockResolvedValueOnce(apiFailureResponse())
  await page.load()
  expect(page).toMatchObject({ hasFailed: true, isMissing: false })
  expect(page.training).toMatchObject({ trainModel: 3, trainType: 2, level: 6, breathCount: 6 })

  await load([{ type: 1 }, 0])
  expect(page).toMatchObject({ hasFailed: false, isMissing: false })
  page.choose(4)
  expect(page.isMissing).toBe(true)
})
