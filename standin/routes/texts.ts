/*
 * Looks up fixed texts and sends them as they are, without keeping any state. Clauses are found by
 * number and wrapped in a common body, help texts by number or by their question, and an unknown
 * one is refused.
 */
import type { Api } from '../api'
import { text, wholeNumber } from '../fields'
import { fail, ok } from '../reply'

/** Clauses, help texts and what the app's web pages ask for. */
export function textRoutes(api: Api): void {
  api.open.get('appcommon/getclauseone', ({ data }) => {
    const id = wholeNumber(data.id)
    // The title is tested and not the id, because 0 is a real clause.
    const title = clauses[id]
    return title ? ok({ id, title, content: clause(title) }) : fail('未找到该协议')
  })

  // Asked by id, or without one by the question.
  api.open.get('user/user-statics/help-info', ({ data }) => {
    const id = wholeNumber(data.id)
    const help = helpTexts.find((one) => (id ? one.id === id : one.question === text(data.question)))
    return help ? ok(help) : fail('未找到帮助内容')
  })

  api.post('thirdproduct/healthadvice/applyinvite', ({ data }) =>
    text(data.invite_code) ? ok() : fail('邀请已失效'),
  )

  api.open.get('appcommon/share/wechat/qr-code', () => ok({ url: '/img/images/qr/official-account.png' }))
}

/**
 * Ids have gaps and are part of what the app asks with. The constants below the routes are read
 * only when a request comes, by which time they are set.
 */
const clauses: Record<number, string> = {
  0: '用户授权开通顾问服务协议',
  1: '法律声明',
  2: '隐私政策',
  3: '用户协议',
  4: '知情同意书',
  19: '服务协议',
  21: 'Ombrix用户问答协议',
  23: 'Ombrix会员服务协议',
}

/**
 * Every clause shares this body; the title is put in at three places.
 */
function clause(title: string): string {
  return `<h2>${title}</h2>
<p>本文本用于演示，不构成正式的${title}。</p>
<h3>一、适用范围</h3>
<p>您在Ombrix中测量、训练和记录呼吸时，适用本${title}。测量结果供您和医生参考，不能代替诊断。</p>
<h3>二、您的数据</h3>
<p>呼吸数据只用于生成您的报告和训练计划。您可以随时在“账号设置”中申请注销账号，注销后数据会被清空。</p>
<h3>三、联系我们</h3>
<p>如有疑问，请拨打 <a href="tel:4000000000">400-000-0000</a>。</p>`
}

/**
 * Entries are sent whole, so a field added here reaches the app. The question doubles as a key and
 * must match the request exactly.
 */
const helpTexts = [
  {
    id: 31,
    question: '注销协议须知',
    answer:
      '<p>提交申请后账号进入7天冻结期，期满后数据清空且不可恢复。</p><p>申请前请确认没有未完成的订单和服务。</p>',
  },
  {
    id: 37,
    question: '排行榜规则',
    answer: '<ol><li>每天0点更新。</li><li>按当天有效训练组数排名，组数相同时先完成者在前。</li></ol>',
  },
  {
    id: 38,
    question: '摇钱树说明',
    answer: '<p>对着训练器平稳呼气，摇钱树会长大并掉落呼吸豆。每天可以摇3次。</p>',
  },
  {
    id: 39,
    question: 'Wi-Fi配网说明',
    answer:
      '<ol><li>打开训练器并靠近手机。</li><li>选择2.4G网络，输入密码。</li><li>指示灯常亮表示配网成功。</li></ol>',
  },
  {
    id: 40,
    question: '如何制定行动计划？',
    answer: '<p>与医生一起确定您的最佳峰流速，再按绿、黄、红三个区记录每个区该怎样用药。</p>',
  },
]
