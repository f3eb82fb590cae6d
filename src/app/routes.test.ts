import { beforeEach, expect, test, vi } from 'vitest'
import { openPage } from '../navigation/navigator'
import { navigateTo } from './routes'

vi.mock(import('../navigation/navigator'), async (original) => ({ ...(await original()), openPage: vi.fn() }))

beforeEach(() => vi.mocked(openPage).mockClear())

test.each([
  ['/clan/clanListWithTags', 'TribeListsPage', { categoryId: 0 }],
  ['/clan/clanListWithTags?id=7', 'TribeListsPage', { categoryId: 7 }],
  ['/clan/questionAdd?doctorId=801', 'AskQuestionPage', { doctorId: '801', oldQuestionId: '' }],
  [
    '/clan/questionAdd?doctorId=801&oldQuestionId=9',
    'AskQuestionPage',
    { doctorId: '801', oldQuestionId: '9' },
  ],
  ['/clan/questionList?tribeId=301&index=2', 'MyQuestionsPage', { tribeId: '301', index: 2 }],
  ['/clan/questionDetail?questionId=9', 'QuestionDetailPage', { questionId: '9', complete: true }],
  [
    '/clan/questionDetail?questionId=9&complete=false',
    'QuestionDetailPage',
    { questionId: '9', complete: false },
  ],
  ['/wode/order', 'OrdersPage', { tab: 0 }],
  ['/wode/productlist', 'ShopHomePage', { isJump: 0 }],
  ['/wodeaddress', 'ShippingAddressListPage', { chooses: false }],
  ['/points/pointsGoodsDetail?id=17', 'PointsGoodsDetailPage', { id: '17' }],
  ['/points/pointsCommitOrder?goodId=17', 'PointsCheckoutPage', { id: 17, isPrize: false }],
  ['/points/pointsCommitOrder', 'PointsCheckoutPage', { id: 0, isPrize: false }],
])('%s opens %s', async (address, name, args) => {
  await navigateTo(address)
  expect(vi.mocked(openPage).mock.lastCall?.slice(0, 2)).toEqual([expect.objectContaining({ name }), args])
})

test.each(['/clan/questionAdd', '/clan/questionList?tribeId=301&index=last', '/points/pointsGoodsDetail'])(
  '%s opens nothing',
  async (address) => {
    await expect(navigateTo(address)).rejects.toThrow()
    expect(openPage).not.toHaveBeenCalled()
  },
)
