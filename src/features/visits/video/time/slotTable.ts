export interface SlotTable {
  /** The offered days, as "2025-03-07". */
  dates: readonly string[]
  /** A label like "09:00-09:30" and the free places on each of the days. */
  slots: readonly { label: string; places: readonly number[] }[]
}

/** An empty text for what is not chosen. */
export interface Choice {
  date: string
  slot: string
}

export const emptyTable: SlotTable = { dates: [], slots: [] }

/** The server sends a row of days, then for each slot its label and the places. */
export const readTable = ([dates = [], ...rows]: readonly (readonly unknown[])[]): SlotTable => ({
  dates: dates.map(String),
  slots: rows.map(([label, ...places]) => ({ label: String(label), places: places.map(Number) })),
})

/** Places that are left; none on a day that is not, or no longer, offered. */
export const placesLeft = ({ dates, slots }: SlotTable, { date, slot }: Choice) =>
  slots.find(({ label }) => label === slot)?.places[dates.indexOf(date)] ?? 0

/** A day with its first free slot. */
export const chooseDate = (table: SlotTable, date = ''): Choice => ({
  date,
  slot: table.slots.find(({ label }) => placesLeft(table, { date, slot: label }) > 0)?.label ?? '',
})

export const firstChoice = (table: SlotTable) => chooseDate(table, table.dates[0])

/** The first day that is offered in a month like "2025-03"; nothing where there is none. */
export const chooseMonth = (table: SlotTable, month: string) =>
  chooseDate(
    table,
    table.dates.find((date) => date.startsWith(month)),
  )

/** What remains of a choice when the places have changed: the day always, the slot while it is free. */
export const keepChoice = (table: SlotTable, choice: Choice): Choice =>
  placesLeft(table, choice) > 0 ? choice : { ...choice, slot: '' }

/** "2025-03-07 14:00" */
export const startOf = ({ date, slot }: Choice) => `${date} ${slot}`.slice(0, -'-14:30'.length)
