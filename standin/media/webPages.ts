import { html, raw } from 'hono/html'
import encodeQR from 'qr'

/**
 * A web page for the app's frames. Its function `send` gives a command to the app around it. The app answers a request
 * for the token with a message `{ callback, token }`, and the page then calls its function of that name.
 */
export function webPage(title: string, body: string): Response {
  const page = html`<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 0; padding: 16px; font: 16px/1.7 system-ui; color: #333; text-wrap: pretty }
  h1, h2, h3 { text-wrap: balance }
  button { display: block; width: 100%; margin: 0 0 8px; padding: 10px; border: 0; border-radius: 8px;
    background: #049aff; color: #fff; font: inherit }
</style>
<script>
  const send = (command) => parent.postMessage(command, location.origin)
  addEventListener('message', ({ source, origin, data }) => {
    if (source === parent && origin === location.origin && data?.callback) window[data.callback]?.(data.token)
  })
</script>
${raw(body)}
</html>`
  return new Response(String(page), { headers: { 'content-type': 'text/html; charset=utf-8' } })
}

/** Proves that a person asks for an SMS code. The app shows it in a strip of little height. */
export function personMachinePage(token: string): Response {
  const command = `tovu://person-machine/success?token=${token}&sessionid=s-${token}&sig=sig-${token}`
  return webPage(
    '安全验证',
    `<style>body { padding: 0 }</style><button onclick="send('${command}')">点击完成安全验证</button>`,
  )
}

/** Friends scan the referral code when they register. The app's own way back lies over the top of the page. */
export function invitationPage(code: string): Response {
  if (!code)
    return webPage('邀请好友', '<p style="margin: 96px 0; text-align: center">登录后可以邀请好友</p>')
  const scanned = encodeQR(`https://ombrix.example/register?register_code=${code}`, 'svg')
  return webPage(
    '邀请好友',
    `<style>
  body { padding: 64px 24px 24px; background: #e3f4ff; text-align: center; word-break: keep-all;
    overflow-wrap: anywhere }
  h1 { margin: 0; font-size: 22px }
  p { margin: 4px 0 12px; text-wrap: balance }
  button ~ button { background: #fff; color: #0a68bd }
  svg { display: block; width: min(100%, 260px); margin: 16px auto; border-radius: 12px; background: #fff }
  strong { display: block; margin: 0 0 16px; font-size: 24px; letter-spacing: 1px }
</style>
<h1>邀请好友<wbr>一起练呼吸</h1>
<p>好友注册时扫一扫，或填写推荐码</p>
${scanned}
<strong>${code}</strong>
<button onclick="send('tovu://copy/content?content=${code}')">复制推荐码</button>
<button onclick="send('tovu://share/invitation'); way.hidden = false">分享给好友</button>
<p id="way" hidden>请截屏并把图片发给好友。<br>好友注册时可从相册选择图片扫码</p>
<button onclick="send('tovu://webview/close')">完成</button>`,
  )
}

/** Every command that the app understands, one button each. */
export function commandsPage(): Response {
  const buttons = commands.map(([label, command]) => `<button onclick="send('${command}')">${label}</button>`)
  const showToken = `<p id="token"></p>
<script>function setToken(token) { document.getElementById('token').textContent = token }</script>`
  return webPage('网页命令', buttons.join('\n') + showToken)
}

const commands = [
  ['读取登录令牌', 'tovu://user/token?callback=setToken'],
  ['检查登录', 'tovu://user/login'],
  ['复制文字', 'tovu://copy/content?content=OM10001'],
  ['显示提示', 'tovu://show?msg=网页发来的提示'],
  ['打开等待框', 'tovu://webview/loading-start'],
  ['关闭等待框', 'tovu://webview/loading-end'],
  ['接受健康指导邀请', 'tovu://thirdproduct/accept?invite_code=HA2025'],
  ['拒绝健康指导邀请', 'tovu://thirdproduct/refuse?invite_code=HA2025'],
  ['官方部落', 'tovu://goto/officialtribe?tribe_id=305'],
  ['官方部落（未设置）', 'tovu://goto/officialtribe?tribe_id=0'],
  ['打开呼吸测试', 'tovu://goto/advert?type=101'],
  ['问卷已保存', 'tovu://save/success'],
  ['呼吸精选', 'tovu://goto/Integral_shop'],
  ['返回首页', 'tovu://goto/home'],
  ['关闭网页', 'tovu://webview/close'],
] as const
