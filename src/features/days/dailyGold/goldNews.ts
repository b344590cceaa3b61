export interface GoldNews {
  title: string
  text?: string
  /** What came or, below 0, went. */
  gold?: number
  note?: string
  /** Where people may go next. */
  onward?: { text: string; open: () => unknown }
}

export const signedGold = (gold: number) => (gold > 0 ? `+${gold}` : String(gold))
