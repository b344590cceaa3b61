/** What an application can be: the word of the list, and that of the detail where it has its own. */
const states: Record<string, [inList: string, inDetail?: string] | undefined> = {
  W: ['待审批'],
  Y: ['已通过', '审批通过'],
  N: ['未通过', '审批未通过'],
  Q: ['已取消'],
  O: ['已过期'],
  C: ['被驳回'],
}
export const listState = (result: string) => states[result]?.[0]
export const detailState = (result: string) => states[result]?.[1] ?? listState(result)

/** Of an identity number only the first and the last character stay. */
export const hiddenNumber = (number?: string) =>
  number ? `${number[0]}${'*'.repeat(16)}${number.slice(17)}` : ''

export function shortName(name = '') {
  const letters = [...name]
  return letters.length > 8 ? `${letters.slice(0, 6).join('')}...` : name
}
