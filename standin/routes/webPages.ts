import type { Api } from '../api'
import { webPage } from '../webPages'

/** The pages that the app shows in a frame, below the address of the API. */
export function webPageRoutes(api: Api): void {
  api.open.get('plan/view/meditation', () =>
    webPage('冥想观呼吸', '<p>坐直，放松双肩。</p><p>把注意力放在鼻尖，感受气息进出，默数十次。</p>'),
  )
  api.open.get('plan/view/hypnosis', () =>
    webPage('助眠呼吸法', '<p>吸气4秒，屏息7秒，呼气8秒。</p><p>重复四次后自然呼吸，直到入睡。</p>'),
  )
  api.open.get('partner/r4pulm/borg', () =>
    webPage(
      'Borg评分',
      ['0 完全没有', '2 轻微', '5 严重', '10 极重']
        .map((step) => `<button onclick="send('tovu://webview/close')">${step}</button>`)
        .join('\n'),
    ),
  )
  api.open.get('breath/device/doc', () =>
    webPage(
      '连接设备帮助',
      '<ol><li>长按电源键开机。</li><li>打开手机蓝牙。</li><li>在列表中选择您的训练器。</li></ol>',
    ),
  )
}
