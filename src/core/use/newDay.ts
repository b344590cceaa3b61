import { readServerTime } from '../format'
import { useInSight } from '../pages/hooks'
import { serverNow, serverToday } from '../server'
import { useTimer } from './timers'

const aDay = 24 * 3600_000
/** The server's clock is not known to the second. */
const margin = 5000

/** When the server's next day begins while people look on. Those who come back later are met by `onShow`. */
export function onNewDay(hook: () => unknown) {
  const timer = useTimer()
  const isInSight = useInSight()
  function wait() {
    const tomorrow = readServerTime(serverToday()) + aDay
    timer.after(tomorrow + margin - serverNow(), () => {
      wait()
      if (isInSight()) hook()
    })
  }
  wait()
}
