/** Of the column's width. */
const usualSize = 32 / 750

/** How many times larger than usual the phone's settings make letters. With other settings Android starts the app anew. */
export function letterSize() {
  const size = Number.parseFloat(getComputedStyle(document.body).fontSize)
  const times = size / (usualSize * document.getElementById('app')!.clientWidth)
  return Math.max(1, Math.round(times * 100) / 100)
}
