import { showToast } from '@/core/notices'
import { openPage } from '@/core/pages'
import { type MessageKind, openMessageHome, type UnitTerms } from '../service'
import type { AskFor } from './useEntrance'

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
  // For a page that passes over that notice.
  heldByUnpaid: (terms, { name }) => !terms[name].lastCount && terms[name].hasUserOrderNeedPay,
  nothingLeft: (terms, { name }) => !terms[name].lastCount,
} satisfies Record<string, (terms: UnitTerms, kind: MessageKind) => boolean>

type Obstacle = keyof typeof obstacles

/** What a page does about the obstacles that are its own to tell; it passes over the others. */
export type Answers = Partial<Record<Obstacle, (kind: MessageKind) => unknown>>

/** What pages outside the service's home say about a closed unit and about a plan that is missing. */
export function offersOfPlans(askFor: AskFor): Answers {
  const offer = async (msg: string, successLabel: string, { plans }: MessageKind) => {
    if (await askFor({ msg, successLabel })) await openMessageHome(plans)
  }
  return {
    closed: () => showToast('当前单位暂未开通该服务'),
    lacksPlan: (kind) =>
      offer(`您暂未开通Sorvenda(Lumakett)发${kind.title}服务，\n请前往开通`, '前往开通', kind),
    planEnded: (kind) =>
      offer(`您的Sorvenda(Lumakett)发${kind.title}服务已过期，\n请重新购买`, '前往续费', kind),
  }
}

export const openNotice = ({ info }: MessageKind) => openPage('pages/index/components/instructions', { info })

/** The first thing that stands in the way, of those that a page has to tell. */
export const obstacleMet = (terms: UnitTerms, kind: MessageKind, answers: Answers) =>
  (Object.keys(obstacles) as Obstacle[]).find((name) => answers[name] && obstacles[name](terms, kind))

/** Answers the first thing that stands in the way; otherwise the notice opens that comes before the writing. */
export function passObstacles(
  terms: UnitTerms,
  kind: MessageKind,
  answers: Answers,
  goOn: () => unknown = () => openNotice(kind),
) {
  const met = obstacleMet(terms, kind, answers)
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
