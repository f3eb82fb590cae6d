/** How many yuan a discount takes off. Counted in cents: 199.9 less 179.91 is 19.99. */
export const savedBetween = (original: number, final: number) =>
  (Math.round(original * 100) - Math.round(final * 100)) / 100
