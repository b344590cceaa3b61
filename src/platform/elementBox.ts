/** Where the first match stands on the page on top; pages beneath it are not displayed. */
export function getSystemInfoCalendarSelectorQuery(selector: string): DOMRect | undefined {
  const matches = [...document.querySelectorAll(selector)]
  return matches.find((element) => element.getClientRects().length)?.getBoundingClientRect()
}
