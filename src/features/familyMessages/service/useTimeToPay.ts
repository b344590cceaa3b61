import { computed, watch } from 'vue'
import { useCountdown, useTimer } from '@/core/use'

const secondsIn = (remainTime: string) =>
  remainTime.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)

const digits = (count: number) => String(Math.trunc(count)).padStart(2, '0')

/** "29分钟59秒"; above an hour "01小时30分". */
const timeText = (seconds: number) =>
  seconds > 3600
    ? `${digits(seconds / 3600)}小时${digits((seconds % 3600) / 60)}分`
    : `${digits(seconds / 60)}分钟${digits(seconds % 60)}秒`

const lastSight = 1000

/** How long an unpaid message can still be paid, from its `remainTime` on. `close` ends the page when it lapses. */
export function useTimeToPay(close: () => unknown) {
  const countdown = useCountdown()
  const lapse = useTimer()
  let canLapse = false
  watch(countdown.left, (left) => {
    if (!left && canLapse) lapse.after(lastSight, close)
  })

  function start(remainTime?: string | null) {
    canLapse = Boolean(remainTime)
    lapse.stop()
    countdown.start(remainTime ? secondsIn(remainTime) : 0)
  }

  return { start, timeLeft: computed(() => timeText(countdown.left.value)) }
}
