/*
 * Runs the mailbox in which families put questions to a unit. A question starts a consultation in
 * one shared list, and what either side says afterwards goes into a second list, tied to it by
 * letterId. Each message from the family opens a decision through which the unit answers, which
 * marks the consultation as unread until the family sends a new read value. Its own account sees a
 * consultation in full; others see it only once open is "1", and without realName, name and
 * relation.
 */
import { entitiesToUtf16 } from '../../src/core/format/texts'
import { decision, timeText } from '../server/clock'
import { needs, okByCode, operations, page, refuse } from '../server/operations'
import { state } from '../server/state'
import { authorRow, type CommunityPerson, communityPerson, personOf } from '../world/community'
import { unitsOf } from '../world/links'
import { type Account, inmatesOf, mustBe } from '../world/people'
import { unit } from '../world/units'

export interface Consultation {
  id: string
  account: string
  /** Who asks, in the community. */
  asker: string
  syoufk: string
  realName: string
  /** The inmate. */
  name: string
  relation: string
  title: string
  content: string
  createTm: string
  open: '0' | '1'
  /**
   * 1 from the first answer on. A further message from the family does not set it back.
   */
  replyStatus: 0 | 1
  /** "0" from an answer on until the family has read it. */
  read: '' | '0' | '2'
  /** 1 when it has ended. */
  status: 0 | 1
}

interface Reply {
  id: string
  letterId: string
  type: 'family' | 'unit'
  content: string
  createTm: string
}

export const consultations = state<Consultation[]>('consultations', () => [])
/** The oldest first. */
export const consultationReplies = state<Reply[]>('consultationReplies', () => [])

export type Question = Pick<Consultation, 'syoufk' | 'realName' | 'name' | 'relation' | 'title' | 'content'>

/**
 * Starts a consultation that is unanswered and not published. The id comes from the length of the
 * list, so ids stay distinct only as long as nothing is taken out of it.
 */
export function putQuestion(
  account: string,
  { communityUserId: asker }: CommunityPerson,
  question: Question,
  createTm = timeText(),
) {
  const consultation: Consultation = {
    id: `consultation-${consultations.length + 1}`,
    account,
    asker,
    ...question,
    createTm,
    open: '0',
    replyStatus: 0,
    read: '',
    status: 0,
  }
  consultations.push(consultation)
  return consultation
}

export function say(
  { id: letterId }: Consultation,
  type: Reply['type'],
  content: string,
  createTm = timeText(),
) {
  const id = `consultation-reply-${consultationReplies.length + 1}`
  consultationReplies.push({ id, letterId, type, content, createTm })
}

/**
 * Each answer, not just the first, sets read to "0" again. Whoever wants another value has to set
 * it after this call.
 */
export function answer(consultation: Consultation, content: string, createTm?: string) {
  say(consultation, 'unit', content, createTm)
  consultation.replyStatus = 1
  consultation.read = '0'
}

const usualAnswers = [
  '您好，来信已收到。我们已请所在监区核实，情况正常，请您放心。如需了解更多，可以在这里继续追加咨询。',
  '您好，您补充的情况已转告监区民警。感谢您对我们工作的理解和支持。',
]

/** The unit answers by itself after a while. */
function awaitAnswer(consultation: Consultation) {
  // replyStatus is looked up when the reply is given, and before answer changes it: 0 picks the
  // first text, 1 the second. With two messages waiting, the one decided first gets the first text
  // and the other the second.
  const reply = () => answer(consultation, usualAnswers[consultation.replyStatus]!)
  // Wraps the plain reply, so that publishing or ending comes with an answer too.
  const and = (change: Partial<Consultation>) => () => {
    reply()
    Object.assign(consultation, change)
  }
  const choices = { 回复: reply, 回复并公开: and({ open: '1' }), 回复并结束: and({ status: 1 }) }
  const title = `${consultation.realName}的咨询“${entitiesToUtf16(consultation.title)}”`
  // Several messages can wait at once, and the decision on one may end the consultation. The
  // condition is false from then on for the others.
  decision(title, 3, choices, () => consultation.status === 0)
}

/** Prisons have a mailbox, for those who are linked there and for the relatives they know. */
const mailboxesFor = (account: Account) =>
  [...new Set([...unitsOf(account), ...inmatesOf(account)].map(({ syoufk }) => syoufk))].filter(
    (syoufk) => unit(syoufk).type === 'JIANYU',
  )

/**
 * An empty account belongs to nobody: without a visitor the comparison is with undefined, which is
 * not the empty string.
 */
const isOwn = ({ account }: Consultation, visitor?: Account) => account === visitor?.id

/** What was published tells nobody else whom it is about. */
function row({ account: userId, asker, ...consultation }: Consultation, visitor?: Account) {
  const tmCommunityUser = authorRow(communityPerson(asker)!)
  // The account id goes out only as userId, and only to its owner. The asker's community row goes
  // out either way.
  const { realName, name, relation, ...published } = consultation
  return userId === visitor?.id
    ? { ...consultation, userId, tmCommunityUser }
    : { ...published, tmCommunityUser }
}

/**
 * An unknown id and somebody else's get the same refusal. It is thrown, so callers can use the
 * result without a check.
 */
function ownConsultation(caller: Account, id: string) {
  const found = consultations.find((one) => one.id === id && isOwn(one, caller))
  if (!found) throw refuse('未查询到该咨询')
  return found
}

export default operations({
  email_letter_list: needs('id|userId=|open', (call) => {
    const { data, visitor } = call
    // Being sent at all is what counts, so an empty userId goes to mustBe as well.
    const isAboutOwn = data.userId !== undefined
    if (isAboutOwn) mustBe(call.caller, data.userId)
    // A field that was not sent is replaced by the row's own value and so filters nothing. For
    // example, open "1" alone gives all published ones, the visitor's among them, while userId
    // with read "0" gives only one's own with an unread answer. filter makes a new array, so
    // sorting and reversing leave the stored order alone.
    const rows = consultations
      .filter(
        (one) =>
          (isOwn(one, visitor) || (one.open === '1' && !isAboutOwn)) &&
          one.id === (data.id ?? one.id) &&
          one.open === (data.open ?? one.open) &&
          one.read === (data.read ?? one.read) &&
          one.title.includes(data.title ?? ''),
      )
      .sort((a, b) => a.createTm.localeCompare(b.createTm))
    // Done before the page is cut, so that the first page holds the newest.
    if (data.desc === 'true') rows.reverse()
    const found = page(rows, data)
    return okByCode({ ...found, data: found.data.map((one) => row(one, visitor)) })
  }),

  email_states: needs(
    'id|title id|content id|realName id|name id|relation id|syoufk title|read',
    ({ data, caller }) => {
      // Two uses in one operation: with an id it only sets the read mark, without one it puts a
      // new question.
      if (data.id) {
        ownConsultation(caller, data.id).read = data.read
        return okByCode()
      }
      const { title, content, realName, name, relation, syoufk } = data
      // The same list that email_syoufkId offers, so a question reaches only a unit the caller
      // could have chosen.
      if (!mailboxesFor(caller).includes(syoufk)) return refuse('该单位未开通此服务')
      // Picked field by field, because putQuestion spreads the question after id, account and
      // asker: a stray field of that name in data would replace them.
      const question = { title, content, realName, name, relation, syoufk }
      const consultation = putQuestion(caller.id, personOf(caller), question)
      awaitAnswer(consultation)
      return okByCode({ data: row(consultation, caller) })
    },
  ),

  email_reply_list: needs('letterId pageNo pageSize rank', ({ data, visitor }) => {
    const consultation = consultations.find(({ id }) => id === data.letterId)
    // A published consultation can be read without signing in, an unpublished one only by its
    // owner.
    if (!consultation || (consultation.open !== '1' && !isOwn(consultation, visitor)))
      return refuse('未查询到该咨询')
    return okByCode(
      page(
        consultationReplies.filter(({ letterId }) => letterId === data.letterId),
        data,
      ),
    )
  }),

  email_reply: needs('letterId content type', ({ data, caller }) => {
    const consultation = ownConsultation(caller, data.letterId)
    // Ending stops further messages from the family; the replies so far can still be listed.
    if (consultation.status === 1) return refuse('该咨询已结束')
    say(consultation, 'family', data.content)
    awaitAnswer(consultation)
    return okByCode()
  }),

  email_PromptWord: ({ caller: _ }) =>
    okByCode('您的咨询已送达单位，一般三个工作日内答复。答复后，“我的咨询”旁会出现红点。'),

  email_syoufkId: ({ caller }) => okByCode(mailboxesFor(caller)),
})
