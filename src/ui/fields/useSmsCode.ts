import { useAction, useCountdown } from '@/core/use'

/** Answers whether a code is on its way, after telling the user why when it is not. */
export type SendCode = () => Promise<boolean | object>

/** One request at a time, and a pause of a minute after each code that was really sent. */
export function useSmsCode(send: SendCode) {
  const { left, start } = useCountdown()
  const { run, busy } = useAction(async () => {
    if (left.value) return
    const isSent = await send().catch(() => false)
    if (isSent) start(60)
  })
  return { request: () => run(), busy, left }
}
