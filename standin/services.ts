import { TrainModel } from '../src/measure/breath'
import { doctors } from './care/doctors'
import { examplesOf } from './examples'
import type { Fields } from './fields'
import { webPage } from './media/webPages'
import type { State } from './state'

/**
 * The roads that the back end has into the app, by area, so that every page can be reached by a tap. A link's values are
 * those that a message of its type carries.
 */
export function services(state: State): Record<string, [name: string, link: string][]> {
  const { person, report, reportsOfDay, assessment, questions } = examplesOf(state)

  return {
    测量: [['呼吸检测', 'type=101']],
    训练: [
      ['训练方式', 'type=104'],
      ['呼吸训练', 'type=105'],
      ['小鸟游戏', 'type=107'],
      ['摇钱树', 'type=106'],
      ['排行榜', 'type=109'],
      ['振动正压通气', 'type=121'],
    ],
    比赛: [
      ['呼吸赛事', 'type=117'],
      ['我的赛事', 'type=118'],
      ['呼吸大比拼', 'type=119'],
      ['发起赛事', 'type=120'],
      ['大肺王挑战赛', 'type=6&pk_id=1'],
    ],
    日记与计划: [
      ['哮喘日记', 'type=122'],
      ['健康生活', 'type=126&have_report=1'],
    ],
    放松: [
      ['助眠呼吸法', 'type=127'],
      ['冥想观呼吸', 'type=128'],
    ],
    康复: [
      ['康复处方', 'type=153'],
      ['本周运动', 'type=154'],
      ['康复管理', 'type=155&prescription_id=1'],
    ],
    报告: [
      ['呼吸数据', 'type=108'],
      ['呼气测试报告', link({ type: 111, ...report(TrainModel.exhaleTest) })],
      ['呼气训练报告', link({ type: 111, ...report(TrainModel.exhaleTraining) })],
      ['振动正压通气报告', link({ type: 112, ...report(TrainModel.vibration) })],
      ['肺功能评估报告', link({ type: 110, ...assessment })],
      ['当天的测试报告', link({ type: 113, ...reportsOfDay(TrainModel.exhaleTest) })],
      ['当天的训练报告', link({ type: 114, ...reportsOfDay(TrainModel.exhaleTraining) })],
      ['当天的气道廓清报告', link({ type: 115, ...reportsOfDay(TrainModel.vibration) })],
      ['历史记录', 'type=116'],
    ],
    咨询: [
      ['咨询服务', 'type=146'],
      ['健康指导', link({ type: 144, doctor_id: doctors[1]?.userId })],
      ['报告解读', link({ type: 145, doctor_id: doctors[0]?.userId })],
      ['平台咨询', 'type=141'],
      ['商品咨询', 'type=140'],
      ['商品订单咨询', 'type=142'],
      ['投诉咨询', 'type=143'],
      ['服务包说明', 'type=150'],
    ],
    社区交流: [
      ['社区', 'type=129'],
      ['关注的人', 'type=130&key=3'],
      ['文章', 'type=1&content_id=2001'],
      ['视频', 'type=2&content_id=2002'],
      ['话题', 'type=131&topic_id=1'],
      ['发文章', 'type=132'],
      ['发视频', 'type=133'],
      ['部落发动态', 'type=125&tribe_id=301'],
      ['部落发视频', 'type=124&tribe_id=301'],
      ['我的粉丝', 'type=158'],
      ['我的关注', 'type=159'],
      ['收到的赞', 'type=160'],
    ],
    部落: [
      ['部落主页', 'type=7&tribe_id=301'],
      ['未加入的部落', 'type=7&tribe_id=302'],
      ['公告详情', 'type=4&content_id=1'],
      ['向医生提问', link({ type: 123, doctor_id: doctors[0]?.userId })],
      ['问答详情', link({ type: 151, ...questions[0] })],
      ['问答回复', link({ type: 152, ...questions[1] })],
    ],
    商城: [
      ['呼吸商城', 'type=134'],
      ['商品详情', 'type=135&item_id=501'],
      ['福利中心', 'type=136'],
      ['呼吸精选', 'type=137'],
      ['呼吸豆商品', 'type=167&item_id=19'],
      ['我的优惠券', 'type=138'],
      ['商城订单', 'type=161'],
      ['待收货订单', 'type=162'],
      ['待付款订单', 'type=163'],
    ],
    账户: [
      ['账户信息', 'type=156'],
      ['邀请好友', 'type=139'],
      ['使用人资料', link({ type: 157, ...person })],
    ],
    网页: [
      ['活动详情', 'type=165&url=/api/plan/view/hypnosis'],
      ['网页命令', 'type=166&url=/h5/commands&title=网页命令'],
    ],
  }
}

const link = (values: Fields) =>
  String(new URLSearchParams(Object.entries(values).map(([name, value]) => [name, String(value)])))

/** The home page's first banner opens it. */
export function servicesPage(state: State): Response {
  const areas = Object.entries(services(state)).map(
    ([area, links]) => `<h2>${area}</h2>
<nav>${links.map(([name, link]) => `<button onclick="send('tovu://goto/advert?${link}')">${name}</button>`).join('')}</nav>`,
  )
  return webPage(
    '全部服务',
    `<style>
  body { padding: 4px 4vw 24px; background: #fbfafa }
  h2 { margin: 16px 0 8px; color: #666; font-size: 14px; font-weight: 400 }
  nav { border-radius: 12px; background: #fff; box-shadow: 0 1px 6px rgb(55 142 239 / 8%) }
  button { display: flex; align-items: center; justify-content: space-between; min-height: 50px; margin: 0; padding: 8px 4vw;
    border-radius: 0; background: none; color: #333; text-align: start }
  button + button { border-top: 1px solid #eee }
  button::after { content: "›"; color: #999 }
</style>
${areas.join('\n')}`,
  )
}
