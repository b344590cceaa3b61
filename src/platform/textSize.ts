/**
 * Larger letters in the settings of an Android phone stretch not only texts but every length in rem, and the app would
 * be wider than the screen. Called once, at launch.
 */
export function undoStretch(column: HTMLElement) {
  const ruler = column.appendChild(document.createElement('div'))
  ruler.style.cssText = 'position: absolute; width: 7.5rem'
  const stretch = ruler.offsetWidth / column.clientWidth
  ruler.remove()
  if (Math.abs(stretch - 1) > 0.02) document.documentElement.style.setProperty('--stretch', String(stretch))
}

/** Of the column's width. */
const usualSize = 32 / 750

/** How many times larger than usual the phone's settings make letters. With other settings Android starts the app anew. */
export function letterSize() {
  const size = Number.parseFloat(getComputedStyle(document.body).fontSize)
  const times = size / (usualSize * document.getElementById('app')!.clientWidth)
  return Math.max(1, Math.round(times * 100) / 100)
}
