import type { Api } from '../api'
import { text } from '../fields'
import { ok } from '../reply'

/** What the app loads when it starts and when its home page and my page open. */
export function homeRoutes(api: Api): void {
  const aliases = new Map<string, string>()

  // No picture on the start page, so that every start is quick; the control page can switch one on.
  api.open.get('user/user-statics/startpage-info', () => ok({}))

  api.open.get('user/yygl/upgrade', () =>
    ok({
      version: '1.0.0',
      build_no: 1,
      qiangzhi: '-1',
      app_size: '25.6',
      content: '',
      download_url: '',
      download_page: '',
    }),
  )

  api.open.get('appcommon/banner-list', ({ data }) => ok(banners[text(data.type)] ?? []))

  api.open.get('appcommon/getsettinggroup', () => ok({}))

  // Above these limits a reading counts as a fault of the measurement: cmH2O, litres, litres per second.
  api.get('breath/abnormal', () => ok({ mip: 200, mep: 300, fvc_fivc: 9, pef_pif: 18, rate: 2 }))

  // 0 allows: trainers may be used for everything, but those of series R not as inhalers.
  api.get('user/device/permission', ({ data }) => {
    const medicine = text(data.sn).startsWith('R') ? 1 : 0
    const permission = {
      id: 1,
      title: '',
      type: 1,
      test: 0,
      inhale: 0,
      exhale: 0,
      rct: 0,
      medicine_pcf: 0,
      medicine_test: medicine,
      medicine_train: medicine,
    }
    return ok([permission])
  })

  api.get('breath/device/alias', () => ok([...aliases].map(([sn, alias]) => ({ sn, alias }))))
  api.post('breath/device/alias', ({ data }) => {
    aliases.set(text(data.sn), text(data.alias))
    return ok(null, '修改成功')
  })

  api.post('user/tts/save', () => ok())
}

/** By the place where the app shows them. */
const banners: Record<string, unknown[]> = {
  6: [
    banner(1, 'images/banner/全部服务.png', '全部服务', '/h5/services'),
    banner(2, 'images/banner/冥想观呼吸.png', '冥想观呼吸', '/api/plan/view/meditation'),
  ],
  2: [
    banner(5, 'images/shop/官方部落欢迎您.png', '官方部落', 'Tovu://tribe/detail?tribe_id=305'),
    banner(6, 'images/shop/冥想观呼吸.png', '冥想观呼吸', '/api/plan/view/meditation'),
  ],
  3: [
    banner(3, 'images/shop/呼吸训练器.png', '呼吸训练器', '', 501),
    banner(4, 'images/shop/指夹血氧仪.png', '指夹血氧仪', '', 502),
  ],
}

function banner(id: number, image: string, description: string, url: string, item_id = 0) {
  return {
    id,
    item_id,
    image,
    ad_description: description,
    keyword: '',
    position: '',
    is_url: 1,
    ad_associate_url: url,
  }
}
