/** What the back end's order says of the first tribes of a list. */
export const placeMark = (place: number): string | undefined => ['经常访问', '最近访问'][place]
