/** How long a video lasts, as these pages show it and messages carry it: "01 : 05". */
export function videoClock(seconds: number) {
  const whole = Math.max(0, Math.trunc(seconds || 0))
  return [whole / 60, whole % 60].map((part) => String(Math.trunc(part)).padStart(2, '0')).join(' : ')
}
