import { TrainModel } from '../src/measure/breath'
import { consultationsOf } from './care/consultations'
import { doctors } from './care/doctors'
import { communityOf } from './community/posts'
import { isAnswered } from './community/questions'
import { counterNames, noteLook } from './community/reactions'
import { examplesOf } from './examples'
import { type About, type NewMessage, sendMessage } from './messages'
import type { State } from './state'

/** A message of every kind and subtype that the app knows, and some about nothing. Each has a title of its own. */
export function sampleMessages(state: State): NewMessage[] {
  const { person, report, reportsOfDay, assessment, questions } = examplesOf(state)
  const [user] = state.users
  const own = communityOf(state).posts.filter((post) => post.author === user?.id && post.state === 1)
  const article = { cont_id: own.find(({ type }) => type === 1)?.id, type: 1 }
  const asked = (answer: 'text' | 'voice') => ({
    question_id: own.find(({ question }) => question && isAnswered(question) && question.answer?.[answer])
      ?.question?.id,
  })
  const [reader, guide] = doctors.map(({ userId }) => ({ doctor_id: userId }))
  const talk = consultationsOf(state).find((one) => one.state === '2' && one.type === '1')
  const order = { order_no: talk?.orderNo }
  const tribe = { tribe_id: 301 }
  const url = '/api/plan/view/hypnosis'

  const samples: [title: string, content: string, ...about: About][] = [
    ['商品咨询', '对商品有疑问？客服随时为您解答。', 2, 0, { session_type: 1 }],
    ['平台咨询', '使用中遇到问题？请告诉客服。', 2, 0, { session_type: 4 }],
    ['商品订单咨询', '订单需要帮助？请告诉客服。', 2, 0, { session_type: 6 }],
    ['投诉咨询', '有不满意的地方？请告诉我们。', 2, 0, { session_type: 7 }],
    ['健康指导', '最近感觉怎么样？和您的顾问说说。', 2, 0, { session_type: 8, ...guide }],
    ['报告解读', '您还有报告解读次数可以使用。', 2, 0, { session_type: 9, ...reader }],
    ['已购服务', '您购买的服务有新的进展。', 2, 0, { session_type: 10 }],
    ['医生已接诊', '医生正在查看您的病情描述。', 2, 1, order],
    ['睡个好觉', '今晚跟着练习，放松入睡。', 2, 2, { url }],
    ['问诊进展', '看看您的问诊进行到哪一步了。', 2, 3],
    ['订单待付款', '您有一笔订单还没有付款。', 2, 4],
    ['呼吸豆好物', '新一批商品可以用呼吸豆兑换了。', 2, 7],
    ['系统已更新', '所有服务已恢复正常。', 2, 9],
    ['部落活动', '您关注的部落发布了新活动。', 2, 10, { activity_id: 1 }],
    ['提问有新回答', '医生回答了您的提问。', 2, 12, asked('text')],
    ['可以解读报告了', '把最近的测试报告发给顾问看看吧。', 2, 14, reader],
    ['健康指导邀请', '您的顾问邀请您开通健康指导服务。', 2, 15, { url: '/h5/commands' }],
    ['部落有新内容', '看看部落里的新文章。', 2, 16, tribe],
    ['康复管理', '本周的康复安排已经准备好了。', 2, 29, { prescription_id: 1 }],
    ['哮喘日记', '今天感觉怎么样？花一分钟记下来。', 2, 31],
    ['订单奖励', '感谢您的购买，有一份奖励等您领取。', 2, 33, {}],
    ['赛事邀请', '邀请您参加大肺王挑战赛。', 2, 35, { pkId: 1 }],
    ['测量人资料', '请确认身高和体重是否准确。', 2, 36, person],
    ['比赛已结束', '看看您的名次和奖励。', 2, 37, { pk_id: 4 }],
    ['训练提醒', '今天的呼吸训练还没有做。', 2, 39],
    ['排行榜', '您的名次有变化。', 2, 40],
    ['检测提醒', '测一测今天的肺功能吧。', 2, 41],
    ['训练方式', '选一种适合您的训练。', 2, 44],
    ['继续训练', '坚持得很好，今天也练一练吧。', 2, 45],
    ['摇钱树', '树上又长满了呼吸豆。', 2, 46],
    ['小鸟游戏', '小鸟在等您一起飞。', 2, 47],
    ['我的赛事', '您参加的比赛有新的成绩。', 2, 48],
    ['气道廓清', '今天的振动正压通气还没有做。', 2, 49],
    ['历史报告', '上个月的报告已整理好。', 2, 50],
    ['当天的测试报告', '您的测试报告已生成。', 2, 51, reportsOfDay(TrainModel.exhaleTest)],
    ['肺功能评估', '您的评估报告已生成。', 2, 52, assessment],
    ['当天的训练报告', '您的训练报告已生成。', 2, 53, reportsOfDay(TrainModel.exhaleTraining)],
    ['训练报告', '看看这次训练的结果。', 2, 54, report(TrainModel.exhaleTraining)],
    ['当天的廓清报告', '您的气道廓清报告已生成。', 2, 55, reportsOfDay(TrainModel.vibration)],
    ['廓清报告', '看看这次气道廓清的结果。', 2, 56, report(TrainModel.vibration)],
    ['呼吸赛事', '有新的比赛可以参加。', 2, 57],
    ['呼吸大比拼', '和大家比一比谁的肺活量大。', 2, 58],
    ['发起赛事', '约朋友来一场比赛吧。', 2, 59],
    ['向医生提问', '有不舒服的地方？可以直接问医生。', 2, 60, reader],
    ['部落征集视频', '拍一段您的训练，分享给大家。', 2, 61, tribe],
    ['部落征集动态', '今天练得怎么样？和大家说说。', 2, 62, tribe],
    ['健康生活', '您的每周计划已更新。', 2, 63, { have_report: 1 }],
    ['助眠呼吸', '睡前练五分钟，更容易入睡。', 2, 64],
    ['冥想', '静下来，听听自己的呼吸。', 2, 65],
    ['社区精选', '看看大家今天在聊什么。', 2, 66],
    ['关注的人', '您关注的人发布了新内容。', 2, 67, { key: 3 }],
    ['热门话题', '一个话题正在热烈讨论。', 2, 68, { id: 1 }],
    ['写篇文章', '您的经验能帮到别人。', 2, 69],
    ['拍段视频', '用视频记录您的进步。', 2, 70],
    ['商城上新', '新商品已上架。', 2, 71],
    ['邀请好友', '和朋友一起练呼吸。', 2, 72],
    ['治疗模式', '现在可以开始治疗了。', 2, 73],
    ['服务包说明', '了解服务包里有什么。', 2, 74],
    ['康复处方', '医生更新了您的康复处方。', 2, 75],
    ['本周运动', '本周的运动安排已更新。', 2, 76],
    ['账户信息', '请核对您的账户信息。', 2, 77],
    ['感谢使用', '祝您呼吸顺畅。', 2, 78],
    ['医生的回答', '您的提问有了新的回答。', 2, 80, asked('text')],
    ['健康知识', '睡得好，白天的呼吸也更顺畅。', 2, 79, { url, title: '健康知识' }],

    ['订单已完成', '欢迎评价您购买的商品。', 3, 1],
    ['订单已发货', '包裹正在路上。', 3, 2],
    ['订单即将取消', '请在三十分钟内付款。', 3, 4],

    ['新评论', '有人评论了您的文章。', 4, 1, article],
    ['新收藏', '有人收藏了您的文章。', 4, 2, article],
    ['审核通过', '您的文章已发布。', 4, 3, article],
    ['内容已删除', '您的文章不符合社区规范，已被删除。', 4, 4],
    ['新粉丝', '有人关注了您。', 4, 5],
    ['文章被点赞', '有人赞了您的文章。', 4, 6, article],
    ['收到的赞', '有人赞了您。', 4, 6],
    ['我的关注', '您关注的人回关了您。', 4, 8],
    ['推荐视频', '您可能会喜欢这段视频。', 4, 9, { cont_id: 2002, type: 2 }],
    ['部落新成员', '有新成员加入了部落。', 4, 11, tribe],
    ['问答讨论', '有人评论了这个问题。', 4, 13, questions[0]],

    ['医生语音回答', '医生用语音回答了您的提问。', 5, 1, asked('voice')],
    ['医生已回答', '医生回答了您的提问。', 5, 1, asked('text')],
  ]
  return samples.map(([title, content, ...about]) => ({ title, content, about }))
}

const HOUR = 3_600_000

/** The sample account has had all of them, one a day of each kind, and has read them up to the last hour or so. */
export function addSampleMessages(state: State): void {
  const user = state.users[0]!
  const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR)
  for (const counter of counterNames) noteLook(user, counter, hoursAgo(1.2))
  const samples = sampleMessages(state)
  for (const [at, sample] of samples.entries()) {
    const [kind] = sample.about
    const later = samples.slice(at + 1).filter(({ about }) => about[0] === kind).length
    sendMessage(state, user, { ...sample, time: hoursAgo(0.2 * kind + 24.1 * later), isRead: later > 0 })
  }
}
