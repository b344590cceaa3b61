/*
 * Lets the sandbox's operator make an inmate write to a family, or use up a family's letters for
 * the month. An action picks the inmate through `writerTo`, then goes through `writeHome` for
 * incoming letters or `sendMessage` for outgoing ones. Both end up in the store of family
 * messages, which `writerTo` reads again to see who was written to last.
 */
import { panelAction } from '../server/panelAction'
import { linkedInmates } from '../world/links'
import { type Account, familyOf, type Inmate } from '../world/people'
import { scene } from '../world/scenes'
import { familyMessagesOf, keepMessage, leftThisMonth } from './messages'
import { sendMessage } from './sending'
import { openTerms, termsOf } from './terms'

/** An inmate writes to one of the family, who may have to pay for reading it. */
export function writeHome(account: Account, inmate: Inmate, content: string, photos: string[] = []) {
  // The account must be one of this inmate's family; otherwise there is nothing to destructure and
  // this throws.
  const { id: contactId, name: relativeName } = familyOf(inmate).find((one) => one.account === account.id)!
  const { charge, readCost } = openTerms(inmate.syoufk)
  return keepMessage(account, {
    type: '2',
    mode: 1,
    syoufk: inmate.syoufk,
    inmate: inmate.code,
    perinfoName: inmate.name,
    contactId,
    relativeName,
    content,
    photos,
    video: '',
    duration: '',
    price: charge === 'perMessage' ? readCost : 0,
  })
}

export const photoFromInside = (server: string) =>
  scene(server, 'panel', { lines: ['在这里一切都好'], picture: 'letter', look: 'dawn' })

/** Whoever was written to last, or the first who can write. */
function writerTo(account: Account) {
  const inmates = linkedInmates(account).filter(({ syoufk }) => termsOf(syoufk))
  // Messages are kept newest first, so the first of type "1" is the family's latest.
  const last = familyMessagesOf(account).find(({ type }) => type === '1')
  // Falls back when that inmate is no longer linked or the unit has no terms; with no inmate left
  // the result is undefined, which callers turn into a hint.
  return inmates.find(({ code }) => code === last?.inmate) ?? inmates[0]
}

const answer = (account: Account | undefined, photos: string[]) => {
  const inmate = account && writerTo(account)
  if (!inmate) return '请先关联已开通家信服务的单位'
  writeHome(account, inmate, '收到你们的来信，我很高兴。我在这里一切都好，请放心。', photos)
  return `${inmate.name}给${account.name}写了一封信`
}

/** With unpaid letters, where letters cost something: cancelled, they leave room again. */
panelAction('家信：用完本月家书次数', ({ account }) => {
  const inmate = account && writerTo(account)
  if (!inmate) return '请先关联已开通家信服务的单位'
  const { syoufk } = inmate
  const { id: contactId } = familyOf(inmate)[0]!
  const wish = { syoufk, messageMode: 1, perinfoCode: inmate.code, contactId, content: '家里都好。' }
  // Ends because a sent letter counts at once, paid or not, until `leftThisMonth` reaches 0.
  while (leftThisMonth(account, syoufk, 1)) sendMessage(account, wish, '')
  return '本月的家书次数已用完'
})

panelAction('亲人来信：只有文字', ({ account }) => answer(account, []))
panelAction('亲人来信：附两张相片', ({ account, server }) => {
  const photo = photoFromInside(server)
  return answer(account, [photo, photo])
})
