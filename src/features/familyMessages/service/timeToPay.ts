/** Of a message's `remainTime`. */
export const secondsToPay = (remainTime: string) =>
  remainTime.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)

const digits = (count: number) => String(Math.trunc(count)).padStart(2, '0')

/** "29分钟59秒"; above an hour "01小时30分". */
export const timeToPayText = (seconds: number) =>
  seconds > 3600
    ? `${digits(seconds / 3600)}小时${digits((seconds % 3600) / 60)}分`
    : `${digits(seconds / 60)}分钟${digits(seconds % 60)}秒`
