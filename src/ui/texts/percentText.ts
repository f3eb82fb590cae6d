/** Some back ends divide without rounding, which little places have no room for. */
export const percentText = (percent: number) => `${Number(percent.toFixed(1))}%`
