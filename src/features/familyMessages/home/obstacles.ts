import { openPage } from '@/core/pages'
import type { MessageKind, UnitTerms } from '../service'

/** Photos are never sold by the month. */
const sellsPlans = ({ type }: UnitTerms, { plans }: MessageKind) => type === '1' && Boolean(plans)

export const lacksPlan = (terms: UnitTerms, kind: MessageKind) =>
  sellsPlans(terms, kind) && !terms[kind.name].isOpen

/** What may keep a family from a new message of a kind, the first thing first. */
const obstacles = {
  closed: ({ isOpen }) => !isOpen,
  lacksPlan,
  planEnded: (terms, kind) => sellsPlans(terms, kind) && ['0', '2'].includes(terms[kind.name].status),
  // Where each message is paid, giving up an unpaid one makes room; the notice before the writing offers that.
  usedUp: (terms, { name }) => terms.type !== '3' && !terms[name].lastCount,
  photosUsedUp: (terms, { name }) => name === 'image' && !terms.image.lastCount,
} satisfies Record<string, (terms: UnitTerms, kind: MessageKind) => boolean>

type Obstacle = keyof typeof obstacles

/** What a page does about the obstacles that are its own to tell; it passes over the others. */
export type Answers = Partial<Record<Obstacle, (kind: MessageKind) => unknown>>

/** Answers the first thing that stands in the way; otherwise the notice opens that comes before the writing. */
export function passObstacles(
  terms: UnitTerms,
  kind: MessageKind,
  answers: Answers,
  goOn: () => unknown = () => openPage('pages/index/components/instructions', { info: kind.info }),
) {
  const names = Object.keys(obstacles) as Obstacle[]
  const met = names.find((name) => answers[name] && obstacles[name](terms, kind))
  return met ? answers[met]?.(kind) : goOn()
}

/** Whether only the number left this month counts. */
export const isInUse = (terms: UnitTerms, kind: MessageKind) =>
  terms.isOpen && (!sellsPlans(terms, kind) || (terms[kind.name].isOpen && terms[kind.name].status === '1'))

/** How long the plan holds; nothing where there is none, or its end is not set yet. */
export const validityOf = (terms: UnitTerms, { name }: MessageKind) => {
  const { isOpen, quitTime } = terms[name]
  return isOpen && quitTime ? `有效期至：${quitTime.split(' ')[0]}` : ''
}
