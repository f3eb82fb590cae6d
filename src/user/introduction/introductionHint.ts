const SHORTEST = 10

/** How much is still to be written; nothing once it's enough. */
export function introductionHint({ length }: string): string {
  return length < SHORTEST ? `最少还要描述${SHORTEST - length}个字` : ''
}
