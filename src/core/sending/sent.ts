import { readDate } from '../format'
import { knowsServerTime, longestDelay, longestRequest, readServerTime, serverNow } from '../server'

const second = 1000
/** What was lost so long ago will not come any more, and a record like it is another one. */
export const forgetting = 30 * 60 * second
/** What only people can find out, they have by then. */
const inquiry = 24 * 60 * 60 * second

/** A wish on its way; kept until its outcome is known, so that even an app that is killed can ask later. */
export type Sent<Wish> = Wish & {
  /** Milliseconds on the server's clock. */
  at: number
  failedAt?: number
  /** The family was told that it did not arrive. It still may: a busy server takes its time. */
  isLost?: boolean
  /** The server has said no, but by `code` alone, which may come from a gateway. */
  isRefused?: boolean
  /** When it turned out that only people can find out whether it was made. */
  untoldAt?: number
  /** It was not there yet right before the next one went out: a record of it is new. */
  wasMissing?: boolean
  /** How many records like its own were there before it. */
  alike?: number
  /** The one before it, which was taken for lost. */
  repeats?: Sent<Wish>
}

/** What people wanted, without what is noted of its sending. */
export function wishOf<Wish>(sent: Sent<Wish>): Wish {
  const { at, failedAt, isLost, isRefused, untoldAt, wasMissing, alike, repeats, ...wish } = sent
  return wish as unknown as Wish
}

/** The newest first. */
export const withEarlier = <Wish>(sent?: Sent<Wish>): Sent<Wish>[] =>
  sent ? [sent, ...withEarlier(sent.repeats)] : []

/** So long it may still arrive. After a restart nobody has seen it fail, and the first run would still wait for it. */
export const endOf = ({ at, failedAt = at + longestRequest }: Sent<unknown>) => failedAt + longestDelay

export const isForgotten = ({ isLost, untoldAt, at }: Sent<unknown>) =>
  knowsServerTime() &&
  (isLost ? serverNow() - at > forgetting : untoldAt !== undefined && serverNow() - untoldAt > inquiry)

/** Each is looked for, and people may tap for long while a service is down. */
const mostLost = 5

/** All that may still arrive, as what the next sending repeats. */
export const lostSince = <Wish>(last: Sent<Wish>) =>
  withEarlier(last)
    .filter((sent) => !isForgotten(sent))
    .slice(0, mostLost)
    .reduceRight<Sent<Wish> | undefined>((repeats, sent) => ({ ...sent, isLost: true, repeats }), undefined)

/** What stays noted once `sent` is made. Those before it are looked for as extra ones. */
export const newerThan = <Wish>(sent: Sent<Wish>, last?: Sent<Wish>): Sent<Wish> | undefined =>
  last && last.at !== sent.at ? { ...last, repeats: newerThan(sent, last.repeats) } : undefined

/** What the server writes may lie so long before what we take for its time. */
export const leeway = 30 * second

const lastOfMinute = 59 * second
const hasNoSeconds = (time: string) => /^[^:]*:\d+$/.test(time)

type RecordTime = string | number | undefined

/** The first and the last moment that a record's time may mean. */
function momentsOf(time: RecordTime) {
  const text = readDate(String(time)).trim()
  const first = Number(time) || readServerTime(text)
  return [first, first + (hasNoSeconds(text) ? lastOfMinute : 0)] as const
}

/** Whether a record was made since the sending. */
export const isSince = ({ at }: { at: number }, time: RecordTime) => momentsOf(time)[1] >= at - leeway

/** Later than that the server carries out no request. */
const longestCourse = 3 * 60 * second

/** Whether it was, and so soon that the sending may have made it. */
export const isSoonAfter = (sent: { at: number }, time: RecordTime) =>
  isSince(sent, time) && momentsOf(time)[0] <= sent.at + longestCourse
