import { knowsServerTime, longestDelay, longestRequest, serverNow } from '../server'

/** A wish on its way; kept until its outcome is known, so that even an app that is killed can ask later. */
export type Sent<Wish> = Wish & {
  /** Milliseconds on the server's clock. */
  at: number
  failedAt?: number
  /**
   * People have gone on without it. It still may arrive: a busy server takes its time. "refused": the server has said no,
   * but by `code` alone, which may come from a gateway. "missing": it was not there yet right before the next one went
   * out, so that a record of it is new.
   */
  lost?: 'unanswered' | 'refused' | 'missing'
  /** When it turned out that only people can find out whether it was made. */
  untoldAt?: number
  /** How many records like its own were there before it; null when its list was down. */
  alike?: number | null
  /** The one before it, which was taken for lost. */
  repeats?: Sent<Wish>
}

/** What people wanted, without what is kept of its sending. */
export function wishOf<Wish>(sent: Sent<Wish>): Wish {
  const { at, failedAt, lost, untoldAt, alike, repeats, ...wish } = sent
  return wish as unknown as Wish
}

/** Neither known to be made nor to be lost. */
export const isUnclear = ({ lost, untoldAt }: Sent<unknown>) => !lost && !untoldAt

/** So long it may still arrive. After a restart nobody has seen it fail, and the first run would still wait for it. */
export const endOf = ({ at, failedAt = at + longestRequest }: Sent<unknown>) => failedAt + longestDelay

const minute = 60_000
/** What was lost so long ago will not come any more, and a record like it is another one. */
export const forgetting = 30 * minute
/** What only people can find out, they have by then. */
const inquiry = 24 * 60 * minute

export function isForgotten({ at, lost, untoldAt }: Sent<unknown>) {
  if (!knowsServerTime()) return false
  // People may have sent another one since, but nobody knows yet that this one was not made.
  if (untoldAt && lost !== 'missing') return serverNow() - untoldAt > inquiry
  return lost !== undefined && serverNow() - at > forgetting
}

/** A sending and all that it repeats, the newest first. */
export const withEarlier = <Wish>(sent?: Sent<Wish>): Sent<Wish>[] =>
  sent ? [sent, ...withEarlier(sent.repeats)] : []

/** The way back: the newest of them, which repeats the others. */
export const inOne = <Wish>(sendings: Sent<Wish>[]) =>
  sendings.reduceRight<Sent<Wish> | undefined>((repeats, sent) => ({ ...sent, repeats }), undefined)

/** The last sending with those before it, as far as they still count. */
export const remembered = <Wish>(last?: Sent<Wish>) =>
  inOne(withEarlier(last).filter((sent) => !isForgotten(sent)))

/** Each is looked for, and people may tap for long while a service is down. */
const mostLost = 5

/** The last sending as the next one repeats it: with all before it that may still arrive. */
export const asRepeated = <Wish>(last: Sent<Wish>) =>
  inOne(
    withEarlier(remembered(last))
      .slice(0, mostLost)
      .map((sent) => ({ ...sent, lost: sent.lost ?? 'unanswered' })),
  )
