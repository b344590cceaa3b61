export type Purse = 'VIDEO' | 'VOICE'

/** The accounts that a family's units are paid from, by the codes of those units; unknown codes tell nothing. */
export function pursesOf(codes: readonly unknown[], before: readonly Purse[]): readonly Purse[] {
  const has = (code: string) => codes.some((one) => String(one) === '1' || String(one) === code)
  const purses: Purse[] = []
  if (has('2')) purses.push('VIDEO')
  if (has('3')) purses.push('VOICE')
  return purses.length ? purses : before
}
