/** Reads these codes of a row as numbers, since a service may write a text for one; what it has left empty stays so. */
export const numbered =
  (...names: string[]) =>
  <Row extends object>(row: Row) =>
    Object.fromEntries(
      Object.entries(row).map(([name, value]) => [
        name,
        value && names.includes(name) ? Number(value) : value,
      ]),
    ) as Row
