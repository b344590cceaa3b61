import type { Row } from '@/core/store'
import type { DayToRemember } from './event'
import { type KindName, longestText, type RecordKind, recordKinds, sayTheSame } from './kinds'

type Reductions = DayToRemember['commutation']

/** Each by a name that it has on both phones, such as "the second one of 30 days". */
function named(reductions: Reductions) {
  const seen: Record<number, number> = {}
  return new Map(
    reductions.map((one) => {
      const days = Number(one.reduceDay)
      seen[days] = (seen[days] ?? 0) + 1
      return [`${days} ${seen[days]}`, one]
    }),
  )
}

/** Only what was added or removed here. What was done on both phones is done once. */
function mergeReductions(now: Reductions, changed: Reductions, before: Reductions) {
  const [current, own, old] = [named(now), named(changed), named(before)]
  const kept = [...current].filter(([name]) => own.has(name) || !old.has(name))
  const added = [...own].filter(([name]) => !old.has(name) && !current.has(name))
  return [...kept, ...added].map(([, reduction]) => reduction)
}

interface Versions<Entry extends object> {
  /** On the server. */
  now: Entry
  changed: Entry
  /** As it was read, followed by what people have wanted here since: it may have arrived. */
  known: readonly object[]
}

export interface Merge<Entry> {
  merged: Entry
  /** Texts of both phones. */
  hasBoth: boolean
}

/** Leaves out what another of them says, too. */
function joined(all: readonly string[]) {
  const texts = [...new Set(all)]
  return texts.filter((text) => !texts.some((other) => other !== text && other.includes(text))).join('\n')
}

/**
 * The record as it stands, with nothing changed but what was changed here. What both phones have changed is as people see
 * it on this one, but no typed word is lost: the other phone's texts then end the last one, as long as it has room.
 */
export function mergeChanges<Entry extends Row>(
  kind: KindName,
  { now, changed, known }: Versions<Entry>,
): Merge<Entry> {
  const { parts, texts } = recordKinds[kind] as RecordKind
  const before = known[0] as Row
  const merged: Row = { ...now }
  const changedTwice: string[] = []
  for (const part of parts) {
    const isOnlyOurs = known.some((one) => sayTheSame(kind, one, now, part))
    if (!isOnlyOurs && sayTheSame(kind, changed, before, part)) continue
    for (const name of part) merged[name] = changed[name]
    if (!isOnlyOurs) changedTwice.push(...part)
  }
  if (changedTwice.includes('commutation')) {
    merged.commutation = mergeReductions(now.commutation, changed.commutation, before.commutation)
  }
  const theirs = texts
    .filter((name) => changedTwice.includes(name) && !merged[name].includes(now[name] ?? ''))
    .map((name) => now[name])
  const last = texts[texts.length - 1]!
  const both = joined([merged[last], ...theirs])
  // By characters, as its field counts them: an emoji is one.
  const hasBoth = theirs.length > 0 && [...both].length <= longestText
  if (hasBoth) merged[last] = both
  return { merged: merged as Entry, hasBoth }
}
