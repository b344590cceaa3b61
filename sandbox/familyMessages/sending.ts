/*
 * Sends a family's new messages and changes those still unpaid. Both paths check the writer and
 * the inmate with `peopleOf` and take the content through `bodyOf`, which has one reader for each
 * mode. A new message must also pass the unit's terms, the plan and the monthly allowance before
 * it is priced and handed to `keepMessage`. Failed checks in the helpers throw, so nothing after
 * them runs.
 */
import { type Data, needs, ok, okByCode, operations, refuse } from '../server/operations'
import { fileAt, keepText } from '../world/files'
import { linkedInmates } from '../world/links'
import { type Account, familyOf, mustBe } from '../world/people'
import { minutesToPay } from './charges'
import { type Body, familyMessageOf, keepMessage, leftThisMonth, type People, standingOf } from './messages'
import { plansInUse } from './plans'
import { jqIdOf } from './rows'
import { limits, type Mode, modeNames, modeOf, openTerms, priceOf } from './terms'

/** To whom a family may write at a unit, and who of them writes. */
function peopleOf(account: Account, syoufk: string, { perinfoCode, contactId }: Data): People {
  // The request supplies only the two ids; the names come from the records found, and the relative
  // must belong to this very inmate.
  const inmate = linkedInmates(account, syoufk).find(({ code }) => code === perinfoCode)
  if (!inmate) throw refuse('您不是该服刑人员的家属，不能给他发送家信')
  const relative = familyOf(inmate).find(({ id }) => id === contactId)
  if (!relative) throw refuse('请重新选择发件人')
  return {
    inmate: inmate.code,
    perinfoName: inmate.name,
    contactId: relative.id,
    relativeName: relative.name,
  }
}

const textOf = ({ content = '' }: Data) => {
  if (!content.trim()) throw refuse('请填写家书内容')
  // Spreading counts code points, so an emoji such as 😀 is one character here, where `length`
  // would say 2.
  if ([...content].length > limits.sendWords) throw refuse(`家书最多${limits.sendWords}字`)
  return { content }
}

const videoOf = ({ video = '', duration = '' }: Data) => {
  if (!fileAt(video)) throw refuse('请上传视频')
  return { video, duration }
}

const photosOf = ({ photoList = [] }: Data, server: string) => {
  if (!photoList.length) throw refuse('请至少上传一张照片')
  // Both limits are checked before `keepText` stores the first photo.
  if (photoList.length > limits.imageNum) throw refuse(`一次最多发送${limits.imageNum}张照片`)
  return { photos: photoList.map((one: unknown) => keepText(server, one).absolutePath) }
}

const bodyOf: Record<Mode, (wish: Data, server: string) => Partial<Body>> = {
  1: textOf,
  2: videoOf,
  5: photosOf,
}

/** Takes a message and prices it by what it holds. */
export function sendMessage(account: Account, wish: Data, server: string) {
  const { syoufk, couponRecId } = wish
  const mode = modeOf(wish.messageMode)
  const terms = openTerms(syoufk)
  const people = peopleOf(account, syoufk, wish)
  // The empty fields come first so that the mode's own part overrides them and a message has all
  // four.
  const body: Body = { content: '', photos: [], video: '', duration: '', ...bodyOf[mode](wish, server) }
  // Photos need no plan, even at a unit that charges by plans.
  if (terms.charge === 'plans' && mode !== 5 && !plansInUse(account, syoufk, mode).length)
    throw refuse(`请先开通${modeNames[mode]}服务`)
  if (!leftThisMonth(account, syoufk, mode)) throw refuse(`本月${modeNames[mode]}可发送次数已用完`)
  // At 2 yuan a photo, three photos cost 6; at units that are free or use plans the price is 0.
  const price = priceOf(terms, mode, body.photos.length)
  // Without a `jqId` the inmate was named by number alone, and `rowOf` then leaves that id out.
  const own = { ...people, ...body, type: '1', mode, syoufk, isByNumber: !wish.jqId, price } as const
  return keepMessage(account, own, { couponRecId, minutesToPay })
}

export default operations({
  send_essage: needs(
    'type messageMode familyUser syoufk perinfoCode perinfoName contactId theSenderName content|photoList|video',
    ({ caller, data, server }) => {
      mustBe(caller, data.familyUser)
      const { id } = sendMessage(caller, data, server)
      // Elsewhere nobody needs it to pay.
      return openTerms(data.syoufk).charge === 'perMessage' ? okByCode(id) : ok()
    },
  ),

  reqUpdateContent: needs('messageId contactId perinfoCode perinfoName', ({ caller, data, server }) => {
    const message = familyMessageOf(caller, data.messageId)
    // Only the family's own messages that wait for payment (0) or whose payment failed (3) can
    // change.
    if (message.type !== '1' || !['0', '3'].includes(standingOf(message))) return refuse('该家信已不能修改')
    // Photos stay as they are, and only the people change. The unit is the message's own, not the
    // request's, and a refusal in either helper comes before the message is touched.
    const body = message.mode === 5 ? {} : bodyOf[message.mode](data, server)
    Object.assign(message, peopleOf(caller, message.syoufk, data), body)
    return ok('')
  }),

  tmFamilyMessagePrison: needs('syoufk jqId', ({ caller, data }) => {
    // Called only for its refusal when the unit has not opened the service.
    openTerms(data.syoufk)
    const isKnown = linkedInmates(caller, data.syoufk).some((one) => jqIdOf(one) === data.jqId)
    return isKnown ? ok('') : refuse('该服刑人员暂不能接收家信')
  }),
})
