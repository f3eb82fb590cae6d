// Writes standin/media/manual.pdf, the trainer's manual of the stand-in back end.
// Run it again only when the manual should say something else: CHROMIUM_PATH=… node scripts/makeManual.mjs
import { chromium } from 'playwright-core'

const trainer = `<svg viewBox="0 0 300 180">
  <rect x="95" y="30" width="110" height="140" rx="22" fill="#e8f4fe" stroke="#378eef" stroke-width="3"/>
  <rect x="113" y="50" width="74" height="46" rx="6" fill="#0d47a1"/>
  <path d="M121 82c8-22 14-22 20 0s12 0 18-10 12 4 20 4" fill="none" stroke="#7fd0ff" stroke-width="3"/>
  <circle cx="150" cy="128" r="13" fill="#378eef"/>
  <path d="M95 60H60a14 14 0 0 0-14 14v6" fill="none" stroke="#9fc9ec" stroke-width="12"/>
  <rect x="34" y="80" width="24" height="34" rx="6" fill="#fff" stroke="#378eef" stroke-width="3"/>
  <g fill="#333" font-size="13"><text x="14" y="134">① 咬嘴</text><text x="216" y="77">② 显示屏</text>
  <text x="216" y="133">③ 确认键</text></g>
  <path d="M187 73h24M163 128h48" stroke="#999"/></svg>`

const pages = [
  [
    '呼吸训练仪',
    `<p class="lead">使用说明书</p>${trainer}<p>请在第一次使用前读完本说明书，并把它留在手边。</p>`,
  ],
  [
    '一、安全须知',
    `<ul><li>检测和训练时请坐稳，背部挺直。</li><li>感到头晕、胸痛或气促加重时，立即停止并休息。</li>
    <li>近期做过胸腹部或眼部手术、有气胸或咯血者，请先询问医生。</li><li>咬嘴只供一人使用。</li></ul>`,
  ],
  [
    '二、连接手机',
    `<ol><li>长按确认键，直到显示屏亮起。</li><li>打开手机的蓝牙。</li><li>在首页点“连接设备”，选择您的训练仪。</li></ol>
    <p>电量低于 20% 时请先充电，再升级固件。</p>`,
  ],
  [
    '三、呼吸检测',
    `<ol><li>远离咬嘴，慢慢呼尽。</li><li>含紧咬嘴，嘴唇不漏气。</li><li>听到提示后，用力吸气或呼气，直到不能继续。</li></ol>
    <table><tr><th>结果<th>说明<tr><td>吸气<td>吸气肌的力量<tr><td>呼气<td>气道是否通畅</table>`,
  ],
  [
    '四、呼吸训练',
    `<p>每天两次，每次三十口气。阻力由小到大，以稍感费力为宜。</p><ul><li>吸气快而有力，呼气慢而放松。</li>
    <li>每口气之间休息几秒。</li><li>训练后的结果会自动保存。</li></ul>`,
  ],
  [
    '五、清洁与保养',
    `<ul><li>每次使用后取下咬嘴，用温水冲洗并晾干。</li><li>主机用软布擦拭，不可浸水。</li>
    <li>长期不用时，每三个月充电一次。</li></ul>`,
  ],
]

const html = `<!doctype html><html lang="zh-CN"><style>
  @page { size: 120mm 170mm; margin: 0 }
  body { margin: 0; color: #333; font: 15px/1.7 "Noto Sans CJK SC", sans-serif }
  section { display: flex; height: 170mm; box-sizing: border-box; flex-direction: column; padding: 13mm 11mm 9mm; break-after: page }
  section:last-child { break-after: auto }
  h1 { margin: 0 0 5mm; color: #0d47a1; font-size: 24px; font-weight: 400 }
  .lead { color: #378eef; font-size: 20px } li { margin: 2mm 0 } ul, ol { padding-left: 6mm }
  table { border-collapse: collapse } th, td { padding: 1mm 4mm; border: 1px solid #9fc9ec; font-weight: 400 }
  footer { margin-top: auto; color: #999; font-size: 12px; text-align: center }
</style>${pages.map(([title, text], at) => `<section><h1>${title}</h1>${text}<footer>${at + 1}</footer></section>`).join('')}`

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH })
const page = await browser.newPage()
await page.setContent(html)
await page.pdf({
  path: 'standin/media/manual.pdf',
  preferCSSPageSize: true,
  printBackground: true,
  tagged: false,
})
await browser.close()
