/*
 * Writes seconds as a length; zero minutes go only when the hours are zero too.
 */
import { clockParts } from '@/platform/callClock'

/** "05秒", "01分05秒", "01时02分05秒" */
export function callLength(seconds = 0) {
  const [hours, minutes, rest] = clockParts(seconds)
  return `${hours}时${minutes}分${rest}秒`.replace(/^00时(00分)?/, '')
}
