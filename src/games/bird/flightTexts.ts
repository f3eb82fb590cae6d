/** What the player reads after the last landing. `best` is missing where the flight couldn't be saved. */
export function flightTexts(metres: number, best?: number) {
  return {
    best: best === undefined ? '' : `历史最佳${Math.trunc(best)}米`,
    run: `本次里程:${metres}米`,
    record: best !== undefined && metres >= best ? '新纪录!!!' : '',
  }
}
export type FlightTexts = ReturnType<typeof flightTexts>
