/** How hard a training felt on the Borg scale from 0 to 10, and how many stars its difficulty earns for it. */
interface BorgBand {
  readonly label: string
  readonly colour: string
  readonly advice: string
  readonly stars: 1 | 2 | 3
}

const easy: BorgBand = {
  label: '完全没有',
  colour: '#30c22e',
  advice: '当前难度对您来说较为轻松',
  stars: 3,
}

const suitable: BorgBand = {
  label: '有点累',
  colour: '#f6b535',
  advice: '您能较好地适应当前难度，请继续坚持训练！',
  stars: 2,
}

const tooHard: BorgBand = {
  label: '极其劳累',
  colour: '#ff4239',
  advice: '当前难度对您来说稍微略高！',
  stars: 1,
}

export function borgBand(score: number): BorgBand {
  if (score >= 0 && score <= 4) return easy
  return score > 4 && score <= 6 ? suitable : tooHard
}

export const borgAdviceText = (score: number) => borgBand(score).advice
