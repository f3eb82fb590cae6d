/*
 * Draws the pictures of shop goods as SVG markup held in strings. Small builders make the shapes
 * that several goods share, the table of things joins them with single drawings under the goods'
 * names, and goodsPicture puts the chosen one on a common background together with the gradients.
 * Builders and table run once, when the module loads, so a lookup only pastes strings together.
 * The result is the content of a 320 by 320 drawing without an svg element around it, which is
 * left to the caller.
 */
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { Bean } from '../../src/ui/emblems/Bean'

/**
 * Spreads the colours evenly: four get the offsets 0, 1/3, 2/3 and 1, five get 0, 0.25, 0.5, 0.75
 * and 1. It needs at least two, since a single one would divide 0 by 0 and get NaN as its offset.
 * Drawings refer to a gradient by this id in their fill, so both have to be renamed together.
 */
const across = (id: string, ...colours: string[]) =>
  `<linearGradient id="${id}">${colours.map((colour, at) => `<stop offset="${at / (colours.length - 1)}" stop-color="${colour}"/>`).join('')}</linearGradient>`

/** Round things: their light side stands left of the middle. */
const round = [
  across('steel', '#b9c4cf', '#f7fafc', '#ccd6df', '#8d9ba8'),
  across('teal', '#2a8f94', '#63cbc8', '#35a3a6', '#1b6f78'),
  across('coral', '#f2836b', '#ffb59b', '#ee7a62', '#cf5a48'),
  across('white', '#dfe7ee', '#ffffff', '#eef3f7', '#c3cfda'),
  across('sun', '#ffb13d', '#ffdf8a', '#ffb13d', '#e88a1a'),
].join('')

/**
 * Rendered to plain markup once and reused for each copy. createElement is used because a .ts file
 * can't hold JSX. This has to stay above the table of things, which needs the markup while the
 * module loads.
 */
const bean = renderToStaticMarkup(createElement(Bean, { size: 110 }))
/**
 * Shifts a copy by x and y. In the picture that joins three of them, a later one is painted over
 * an earlier one where they meet.
 */
const beanAt = (x: number, y: number) => `<g transform="translate(${x} ${y})">${bean}</g>`

/**
 * The outline is 220 wide and 116 high, with a half circle of radius 22 bitten out of either side:
 * 36 + 44 + 36 makes the height, so these numbers change together. The sign is centred at x 130,
 * left of the dashed line at 205. It goes into the markup unescaped and must be plain text without
 * characters that XML reserves.
 */
const ticket = (
  colour: string,
  sign: string,
) => `<g transform="rotate(-8 160 165)"><path fill="${colour}" d="M50 105h220v36a22 22 0 0 0 0 44v36H50v-36a22 22 0 0 0 0-44z"/>
<path fill="#fff" opacity=".22" d="M50 105h220v20H50z"/><path stroke="#fff" stroke-width="3" stroke-dasharray="7 7" opacity=".8" d="M205 113v100"/>
<text x="130" y="187" fill="#fff" font-family="sans-serif" font-size="64" font-weight="700" text-anchor="middle">${sign}</text>
<path stroke="#fff" stroke-width="7" stroke-linecap="round" opacity=".85" d="M224 150h24M224 168h24M224 186h14"/></g>`

/**
 * Unlike the ticket's, this sign is markup with coordinates of its own. The two in use sit around
 * x 221 and y 141, and take their white from the group around them. The dark rectangle lies 4 to
 * the right of the coloured one and 6 below it, so just a rim of it shows, as the card's edge.
 */
const card = (
  colour: string,
  dark: string,
  sign: string,
) => `<g transform="rotate(-8 160 165)"><rect fill="${dark}" x="52" y="100" width="220" height="140" rx="16"/>
<rect fill="${colour}" x="48" y="94" width="220" height="140" rx="16"/><path fill="#fff" opacity=".18" d="M64 94h110L96 234H64a16 16 0 0 1-16-16V110a16 16 0 0 1 16-16z"/>
<g fill="#fff">${sign}</g><path stroke="#fff" stroke-width="7" stroke-linecap="round" opacity=".75" d="M70 208h70M70 190h36"/></g>`

/**
 * Painted from back to front: the dark back cover, the white pages, then the front cover, 8 to the
 * left of the back and 6 above it. In another order the edge of the pages would disappear. The
 * dark colour also draws the ticks and lines, so it has to stand out against the white label.
 */
const notebook = (
  cover: string,
  dark: string,
) => `<g transform="rotate(-5 160 160)"><rect fill="${dark}" x="92" y="58" width="150" height="206" rx="12"/>
<path fill="#fff" d="M98 62h138v196H98z"/><rect fill="${cover}" x="84" y="52" width="150" height="206" rx="12"/>
<path fill="#fff" opacity=".2" d="M96 52h20v206H96a12 12 0 0 1-12-12V64a12 12 0 0 1 12-12z"/><rect fill="#fff" x="130" y="80" width="86" height="92" rx="8"/>
<path fill="none" stroke="${dark}" stroke-width="7" stroke-linecap="round" stroke-linejoin="round" d="M143 104l7 7 12-14M143 145l7 7 12-14M178 105h24M178 146h24"/>
<path stroke="#e6edf3" stroke-width="9" stroke-linecap="round" d="M76 78h18M76 106h18M76 134h18M76 162h18M76 190h18M76 218h18"/></g>`

/** Goods by their name, on a square of 320. */
const things: Record<string, string> = {
  保温杯: `<rect fill="url(#teal)" x="114" y="94" width="92" height="184" rx="18"/><rect fill="url(#steel)" x="119" y="44" width="82" height="56" rx="13"/>
<path fill="#0d4f57" opacity=".3" d="M114 100h92v7h-92z"/><path stroke="#fff" stroke-width="7" stroke-linecap="round" opacity=".55" d="M131 124v126M134 60v24"/>
<path fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" d="M148 186q9-13 18 0t18 0M148 204q9-13 18 0t18 0"/>`,
  运动毛巾: `<rect fill="#cf5a48" x="56" y="194" width="208" height="66" rx="33"/><rect fill="#f2836b" x="56" y="188" width="208" height="64" rx="32"/>
<path fill="#fff" opacity=".85" d="M206 188h12v64h-12zM226 188h6v64h-6z"/><rect fill="#2a8f94" x="66" y="132" width="188" height="62" rx="31"/><rect fill="#45b3b0" x="66" y="126" width="188" height="60" rx="30"/>
<path fill="#fff" opacity=".85" d="M198 126h12v60h-12zM218 126h6v60h-6z"/><rect fill="#e88a1a" x="78" y="74" width="164" height="58" rx="29"/><rect fill="#ffc05c" x="78" y="68" width="164" height="56" rx="28"/>
<path fill="#fff" opacity=".85" d="M188 68h12v56h-12zM208 68h6v56h-6z"/><path fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".6" d="M98 82q-8 6-8 16M88 140q-9 6-9 17M80 203q-10 6-10 18"/>`,
  呼吸训练打卡本: notebook('#4aa3ef', '#2869b3'),
  呼吸训练手册: notebook('#58b877', '#2f7d4b'),
  晴雨两用伞: `<path stroke="#8d9ba8" stroke-width="8" d="M160 60v176"/><path stroke="#e3eaf0" stroke-width="3" d="M159 60v176"/><path fill="none" stroke="#7a4526" stroke-width="13" stroke-linecap="round" d="M160 226v20a19 19 0 0 0 38 0"/>
<path fill="#3d8fe0" d="M42 172C42 104 94 62 160 62s118 42 118 110q-20-20-39.300 0-19.700-20-39.400 0-19.600-20-39.300 0-19.700-20-39.300 0-19.700-20-39.400 0-19.300-20-39.300 0z"/>
<path fill="#ffd067" d="M81.300 172C82 110 118 72 160 62c-22 20-38 60-39.300 110-19.700-20-39.400 0-39.400 0zM238.700 172C238 110 202 72 160 62c22 20 38 60 39.300 110 19.700-20 39.400 0 39.400 0z"/>
<path fill="#fff" opacity=".3" d="M50 148c8-44 44-76 92-83-46 16-70 46-78 83z"/><path stroke="#2869b3" stroke-width="7" stroke-linecap="round" d="M160 50v12"/>`,
  帆布袋: `<path fill="none" stroke="#d9b98a" stroke-width="11" d="M118 122V92a42 42 0 0 1 84 0v30"/><path fill="#d8bd92" d="M78 112h170l12 156H68z"/><path fill="#f7e8cd" d="M74 108h170l10 154H64z"/>
<path fill="#fff" opacity=".55" d="M74 108h34l-8 154H64z"/><path fill="#2f86d8" d="M240 196c-7-5-14-8-21-9-3-14-16-24-33-28-4-10-12-17-24-19 4 6 5 12 4 18-26 4-46 20-56 44-8-2-17 0-24 6 9 1 15 3 20 7-1 7 1 14 6 20 3-9 8-17 15-23 12-11 28-16 44-14-2 8-8 14-16 18 12 1 22-4 28-14 20 3 38 0 57-6z"/>
<path fill="#fff" opacity=".75" d="M186 196c12 2 32 2 50-1-16 9-36 10-54 7z"/><circle fill="#fff" cx="206" cy="182" r="3.500"/><path fill="none" stroke="#7cc0f2" stroke-width="6" stroke-linecap="round" d="M94 246q14-12 28 0t28 0 28 0 28 0"/>`,
  指夹血氧仪: `<g transform="rotate(-14 160 165)"><path fill="#7f8e9c" d="M62 176h196v26a34 34 0 0 1-34 34H96a34 34 0 0 1-34-34z"/><path fill="#3b4855" d="M60 170h200v9H60z"/>
<path fill="url(#white)" d="M96 90h128a36 36 0 0 1 36 36v46H60v-46a36 36 0 0 1 36-36z"/><rect fill="#14263a" x="92" y="106" width="118" height="50" rx="9"/>
<text x="120" y="144" fill="#5ee08a" font-family="sans-serif" font-size="36" font-weight="700" text-anchor="middle">98</text><path fill="none" stroke="#ff6b5e" stroke-width="4" stroke-linejoin="round" d="M148 134h12l6-14 8 24 6-10h20"/>
<circle fill="#3d8fe0" cx="234" cy="131" r="10"/><path fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" d="M74 128q2-20 20-25"/></g>`,
  智能呼吸训练器: `<rect fill="url(#steel)" x="136" y="40" width="48" height="48" rx="10"/><rect fill="url(#white)" x="126" y="76" width="68" height="28" rx="9"/><rect fill="url(#white)" x="100" y="98" width="120" height="180" rx="40"/>
<path fill="#3d8fe0" d="M100 226h120v12a40 40 0 0 1-40 40h-40a40 40 0 0 1-40-40z"/><path fill="#fff" opacity=".25" d="M100 226h26v48a40 40 0 0 1-26-36z"/><circle fill="#14263a" cx="160" cy="162" r="41"/>
<circle fill="none" stroke="#4ac3ff" stroke-width="5" cx="160" cy="162" r="33" stroke-dasharray="150 60" transform="rotate(-90 160 162)"/><path fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" d="M142 162q9-15 18 0t18 0"/>
<path stroke="#fff" stroke-width="6" stroke-linecap="round" d="M113 144v52"/><circle fill="#fff" cx="160" cy="252" r="7"/>`,
  呼吸豆: beanAt(105, 78) + beanAt(42, 158) + beanAt(166, 162),
  商城满减券: ticket('#f4654c', '券'),
  商城现金券: ticket('#f29a24', '¥'),
  电影票兑换券: ticket('#6c63d9', '影'),
  视频会员月卡: card('#5b6ee8', '#3a48a8', '<path d="M205 120l34 20-34 20z"/>'),
  话费充值卡: card(
    '#2fa88a',
    '#1c7560',
    '<path fill-rule="evenodd" d="M208 112h26a7 7 0 0 1 7 7v46a7 7 0 0 1-7 7h-26a7 7 0 0 1-7-7v-46a7 7 0 0 1 7-7zm-1 9v36h28v-36z"/>',
  ),
}

/** What a shop's picture shows, if there's a drawing of it. */
export function goodsPicture(name: string): string | undefined {
  // The name must match a key exactly; one without a drawing gives undefined, not an empty
  // background. Wall, shadow and thing follow in this order because SVG paints later elements on
  // top. The whole set of round gradients comes along, whether the drawing uses it or not.
  const thing = things[name]
  return (
    thing &&
    `<defs>${round}<radialGradient id="wall" cx=".35" cy=".3" r=".9"><stop stop-color="#fffdf8"/><stop offset="1" stop-color="#f3e9dc"/></radialGradient></defs>
<path fill="url(#wall)" d="M0 0h320v320H0z"/><ellipse fill="#8a6a45" opacity=".22" cx="170" cy="272" rx="104" ry="13"/>${thing}`
  )
}
