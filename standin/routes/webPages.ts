import { html } from 'hono/html'
import { userBy } from '../accounts'
import type { Api } from '../api'
import { text, wholeNumber } from '../fields'
import { invitationPage, webPage } from '../media/webPages'

/** The pages that the app shows in a frame, below the address of the API. */
export function webPageRoutes(api: Api): void {
  api.open.get('appcommon/share/invitation', ({ data }) => {
    const user = userBy(api.state, wholeNumber(data.user_id))
    return invitationPage(text(user?.profile.register_code))
  })
  api.open.get('plan/view/meditation', () =>
    webPage('冥想观呼吸', '<p>坐直，放松双肩。</p><p>把注意力放在鼻尖，感受气息进出，默数十次。</p>'),
  )
  api.open.get('plan/view/hypnosis', () =>
    webPage('助眠呼吸法', '<p>吸气4秒，屏息7秒，呼气8秒。</p><p>重复四次后自然呼吸，直到入睡。</p>'),
  )
  api.open.get('breath/device/doc', () =>
    webPage(
      '连接设备帮助',
      '<ol><li>长按电源键开机。</li><li>打开手机蓝牙。</li><li>在列表中选择您的训练器。</li></ol>',
    ),
  )
  api.open.get('veridaza/order/getorderrewardhtml', () =>
    webPage('订单奖励', '<p>添加客服微信ombrix-service，领取七天呼吸训练营。</p>'),
  )
  api.open.get('dudiraz/medication/medicationvideolisthtml', () =>
    webPage(
      '用药指导视频',
      ['吸入气雾剂的使用方法', '吸入粉雾剂的使用方法', '使用后如何漱口']
        .map(
          (title) =>
            `<h3>${title}</h3><video src="/img/films/breathing.mp4" controls playsinline width="100%"></video>`,
        )
        .join('\n'),
    ),
  )
  api.open.get('dudiraz/medication/medicationlisthtml', ({ data }) => {
    const name = text(data.medication_name).trim()
    const found = (medicines[wholeNumber(data.medication_type) - 1] ?? []).filter(([is]) => is.includes(name))
    if (found.length === 0) return webPage('药物介绍', String(html`<p>没有找到“${name}”</p>`))
    return webPage('药物介绍', found.map(([is, about]) => `<h3>${is}</h3><p>${about}</p>`).join('\n'))
  })
}

/** Controllers, relievers and others. */
const medicines = [
  [
    ['布地奈德', '吸入性糖皮质激素。减轻气道炎症，需要每天规律使用，吸入后请漱口。'],
    ['布地奈德&福莫特罗', '激素与长效支气管舒张剂的复方制剂。每天规律使用，吸入后请漱口。'],
    ['噻托溴铵', '长效抗胆碱能药。每天吸入一次，保持气道舒张。'],
  ],
  [
    ['沙丁胺醇', '短效支气管舒张剂。气喘发作时按需使用，几分钟内起效。'],
    ['异丙托溴铵', '短效抗胆碱能药。缓解支气管痉挛。'],
  ],
  [['乙酰半胱氨酸', '祛痰药。使痰液变稀，容易咳出。']],
] as const
