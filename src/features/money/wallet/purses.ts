export type Purse = 'VIDEO' | 'VOICE'

const both: Purse[] = ['VIDEO', 'VOICE']

/**
 * The accounts that a family's units are paid from, by the codes of those units. The codes 4 to 6 count only where a
 * page `knowsAllCodes` and no lower one is there; unknown codes tell nothing.
 */
export function pursesOf(
  codes: readonly unknown[],
  before: readonly Purse[],
  knowsAllCodes = false,
): readonly Purse[] {
  const has = (...wanted: string[]) => codes.some((code) => wanted.includes(String(code)))
  const purses = both.filter((purse) => has('1', purse === 'VIDEO' ? '2' : '3'))
  if (purses.length) return purses
  if (knowsAllCodes && has('4', '5')) return both
  return knowsAllCodes && has('6') ? ['VOICE'] : before
}
