/** What an order and its packages say in numbers, and the service may write as a text, too. */
const counted = new Set([
  'orderType',
  'orderStatus',
  'printStatus',
  'payStatus',
  'isDownload',
  'modifyCount',
  'orderWrite',
  'photoNum',
  'writePhotoNum',
  'contentNum',
  'textNumber',
  'idx',
])

/** A row as it is read; what the service has left empty stays so. */
export const withNumbers = <Row extends object>(row: Row) =>
  Object.fromEntries(
    Object.entries(row).map(([name, value]) => [name, counted.has(name) && value ? Number(value) : value]),
  ) as Row
