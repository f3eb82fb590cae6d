/*
 * Shows and switches on the membership that comes with a trainer. The flag lives in the user's
 * profile, where activation sets it and the index reads it; the description page is fixed and
 * needs no user.
 */
import type { Api } from '../../api'
import { text } from '../../fields'
import { webPage } from '../../media/webPages'
import { fail, ok } from '../../reply'

/** The services that come with a trainer, for whoever has bought one. */
export function servicePackRoutes(api: Api): void {
  api.get('service/service/index', ({ user }) =>
    ok({
      isMember: text(user.profile.is_member),
      service_pack_num: 1,
      content: '购买训练器即可获得一年会员服务',
      service: [],
    }),
  )
  api.post('service/activation', ({ data, user }) => {
    if (!data.sn || !data.mac) return fail('未找到该设备的购买记录')
    // Kept as text, the form in which the index sends it.
    user.profile.is_member = '1'
    return ok()
  })
  api.open.get('service/service/detailview', () =>
    webPage(
      '服务包说明',
      `<h2>会员服务包</h2>
<p>购买训练器即赠一年会员服务：</p>
<ul><li>每月一次肺功能报告解读</li><li>专属呼吸训练计划</li><li>在线客服优先答复</li></ul>
<button onclick="send('tovu://servicepack/buy')">购买服务包</button>`,
    ),
  )
}
