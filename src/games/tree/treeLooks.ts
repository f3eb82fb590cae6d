/** In units of the scene's grid. */
export type Point = readonly [number, number]
/** The middle of a ball of leaves, and how far it reaches sideways and upwards. */
export type Ball = readonly [x: number, y: number, width: number, height: number]

/** Along a curve from its foot to its tip, and as wide as this at both. */
export interface Limb {
  curve: readonly [Point, Point, Point, Point]
  width: readonly [number, number]
}

export interface Kind {
  /** From the deepest shade to what the sun shines on. */
  tones: readonly string[]
  /** Shade, wood and light. */
  bark: readonly [string, string, string]
  leaf: LeafShape
  leafSize: number
  limbs: readonly Limb[]
  /** Those behind the limbs come first. */
  clumps: readonly { joint: Point; balls: readonly Ball[]; isBehind?: boolean }[]
}

/** From its stalk and back to it, one unit long to the right: its corners or, where it's round, control points and ends in turn. */
export interface LeafShape {
  isRound?: boolean
  points: readonly Point[]
}

const around = (count: number, far: (at: number) => number): Point[] =>
  Array.from({ length: count }, (_, at) => {
    const angle = ((at + 1) * 2 * Math.PI) / count - Math.PI
    return [0.5 + far(at) * Math.cos(angle), far(at) * Math.sin(angle)]
  })

const oval: LeafShape = {
  isRound: true,
  points: [
    [0.35, -0.42],
    [1, 0],
    [0.35, 0.42],
    [0, 0],
  ],
}
const needles: LeafShape = {
  points: [
    [0.75, -0.5],
    [0.35, -0.12],
    [0.95, -0.22],
    [0.45, -0.02],
    [1, 0.1],
    [0.4, 0.1],
    [0.8, 0.42],
    [0, 0],
  ],
}
const blossom: LeafShape = { isRound: true, points: around(10, (at) => (at % 2 ? 0.38 : 0.95)) }
/** Of a maple: its lobes grow longer away from the stalk. */
const star: LeafShape = {
  points: around(10, (at) => [0.42, 0.24, 0.66, 0.3, 0.78, 0.3, 0.66, 0.24, 0.42, 0.2][at]!),
}

/** On the grid of the scene, with their feet at 375, 985. */
// biome-ignore format: each limb and each part of a crown has its line
const kinds = {
  sapling: {
    tones: ['#2f8a45', '#4aa648', '#74c24c', '#a3d85c', '#cfec7c', '#eff7b0'],
    bark: ['#6b4a26', '#94693a', '#c99a58'],
    leaf: oval,
    leafSize: 50,
    limbs: [
      { curve: [[375, 985], [375, 880], [394, 800], [374, 520]], width: [30, 10] },
      { curve: [[381, 820], [372, 770], [320, 750], [280, 680]], width: [14, 6] },
      { curve: [[384, 760], [394, 710], [440, 690], [470, 620]], width: [14, 6] },
    ],
    clumps: [
      { joint: [376, 700], isBehind: true, balls: [[375, 570, 100, 90]] },
      { joint: [300, 720], balls: [[262, 655, 76, 60], [320, 640, 60, 50]] },
      { joint: [450, 680], balls: [[490, 600, 78, 62], [440, 630, 60, 50]] },
      { joint: [376, 640], balls: [[330, 530, 84, 70], [420, 510, 84, 72], [376, 440, 78, 72]] },
    ],
  },
  linden: {
    tones: ['#1d6a47', '#2a8650', '#41a457', '#6dbf5b', '#a5d866', '#e0ee92'],
    bark: ['#5d3a22', '#85552f', '#bd8349'],
    leaf: oval,
    leafSize: 34,
    limbs: [
      { curve: [[375, 985], [375, 860], [385, 760], [372, 520]], width: [62, 24] },
      { curve: [[372, 800], [350, 730], [290, 690], [262, 600]], width: [30, 10] },
      { curve: [[376, 770], [400, 700], [460, 680], [492, 590]], width: [28, 10] },
    ],
    clumps: [
      { joint: [375, 640], isBehind: true, balls: [[265, 560, 110, 100], [490, 560, 110, 100], [375, 420, 150, 130]] },
      { joint: [290, 660], balls: [[220, 480, 86, 84], [230, 570, 90, 80], [290, 620, 90, 74]] },
      { joint: [470, 650], balls: [[535, 465, 84, 84], [530, 560, 90, 84], [470, 620, 92, 74]] },
      { joint: [375, 560], balls: [[300, 380, 92, 84], [450, 375, 94, 86], [375, 320, 100, 84]] },
      { joint: [375, 620], balls: [[385, 430, 96, 80], [330, 500, 104, 92], [425, 510, 104, 92], [378, 590, 96, 72]] },
    ],
  },
  pine: {
    tones: ['#123f49', '#1a5a58', '#277a68', '#459a74', '#84bd80', '#d3dc9a'],
    bark: ['#5b3028', '#8c4c36', '#cc8156'],
    leaf: needles,
    leafSize: 31,
    limbs: [
      { curve: [[360, 985], [360, 860], [470, 790], [400, 640]], width: [58, 34] },
      { curve: [[404, 650], [360, 560], [330, 480], [400, 330]], width: [34, 12] },
      { curve: [[418, 760], [380, 730], [300, 740], [220, 700]], width: [22, 8] },
      { curve: [[408, 680], [450, 640], [510, 640], [560, 610]], width: [22, 8] },
      { curve: [[362, 530], [320, 520], [280, 530], [230, 500]], width: [18, 7] },
      { curve: [[366, 460], [420, 450], [470, 450], [520, 430]], width: [16, 6] },
    ],
    clumps: [
      { joint: [300, 735], balls: [[184, 690, 64, 34], [290, 692, 74, 34], [236, 668, 86, 44]] },
      { joint: [470, 640], balls: [[500, 610, 74, 34], [620, 606, 62, 32], [562, 584, 88, 44]] },
      { joint: [320, 520], balls: [[190, 500, 62, 32], [300, 498, 66, 32], [238, 474, 86, 44]] },
      { joint: [430, 450], balls: [[470, 436, 66, 32], [575, 430, 58, 30], [522, 408, 80, 42]] },
      { joint: [380, 400], balls: [[340, 350, 70, 38], [450, 350, 74, 38], [395, 312, 92, 50]] },
    ],
  },
  cherry: {
    tones: ['#a5436f', '#cb628f', '#e98bb0', '#f8b2c9', '#ffd3dc', '#fff1e6'],
    bark: ['#43282f', '#6a4146', '#a46d62'],
    leaf: blossom,
    leafSize: 30,
    limbs: [
      { curve: [[375, 985], [375, 900], [350, 840], [368, 740]], width: [66, 44] },
      { curve: [[366, 770], [350, 680], [260, 640], [190, 540]], width: [36, 10] },
      { curve: [[370, 760], [380, 660], [370, 580], [350, 440]], width: [36, 10] },
      { curve: [[374, 770], [410, 690], [510, 660], [570, 550]], width: [34, 10] },
    ],
    clumps: [
      { joint: [375, 640], isBehind: true, balls: [[260, 520, 100, 80], [500, 520, 100, 80], [375, 430, 130, 100]] },
      { joint: [240, 610], balls: [[170, 500, 82, 66], [130, 570, 76, 58], [220, 580, 90, 62]] },
      { joint: [520, 620], balls: [[580, 500, 84, 66], [630, 575, 72, 56], [545, 590, 90, 62]] },
      { joint: [360, 520], balls: [[270, 410, 92, 72], [470, 405, 94, 72], [370, 355, 110, 76]] },
      { joint: [370, 580], balls: [[300, 500, 92, 66], [440, 500, 92, 66], [370, 460, 96, 66]] },
    ],
  },
  maple: {
    tones: ['#7c2226', '#ab3424', '#d65523', '#f27d2c', '#ffa942', '#ffdc86'],
    bark: ['#4a2f2a', '#75493a', '#b57a55'],
    leaf: star,
    leafSize: 35,
    limbs: [
      { curve: [[375, 985], [375, 880], [368, 800], [374, 560]], width: [84, 30] },
      { curve: [[370, 830], [340, 740], [250, 720], [190, 620]], width: [40, 12] },
      { curve: [[378, 810], [410, 730], [500, 710], [560, 610]], width: [40, 12] },
    ],
    clumps: [
      { joint: [375, 680], isBehind: true, balls: [[240, 580, 130, 110], [510, 580, 130, 110], [375, 400, 180, 150]] },
      { joint: [240, 680], balls: [[160, 500, 92, 86], [150, 600, 96, 80], [240, 660, 100, 70]] },
      { joint: [510, 680], balls: [[595, 495, 92, 86], [600, 600, 94, 80], [515, 660, 100, 70]] },
      { joint: [375, 560], balls: [[260, 370, 104, 92], [490, 365, 106, 92], [375, 285, 112, 90]] },
      { joint: [375, 640], balls: [[375, 410, 110, 90], [300, 500, 112, 90], [450, 500, 112, 90], [375, 600, 112, 80]] },
    ],
  },
} satisfies Record<string, Kind>

export interface Look {
  kind: Kind
  /** Coins hang in it. */
  isLaden?: boolean
}

/** By difficulty. */
const looks: readonly Look[] = [
  { kind: kinds.sapling },
  { kind: kinds.linden },
  { kind: kinds.pine },
  { kind: kinds.cherry },
  { kind: kinds.maple },
  { kind: kinds.linden, isLaden: true },
  { kind: kinds.cherry, isLaden: true },
  { kind: kinds.cherry, isLaden: true },
  { kind: kinds.maple, isLaden: true },
]

/** A difficulty that has none shows the nearest one. */
export const lookOf = (difficulty: number): Look =>
  looks[Math.max(0, Math.min(looks.length - 1, difficulty))]!
