/*
 * Answers a family's requests about messages that already exist: lists, orders, one message's
 * details, the read mark and the unread count. Lists start from the caller's messages, are
 * narrowed by `fits` and `listed`, cut to a page and turned into rows by `sentRowOf`. The read
 * mark is written onto the message itself, where the unread count finds it.
 */
import { type Data, needs, ok, operations, page, refuse } from '../server/operations'
import { type FamilyMessage, familyMessageOf, familyMessagesOf, standingOf } from './messages'
import { sentRowOf } from './rows'

const fits =
  ({ syoufk, messageMode, type }: Data) =>
  (message: FamilyMessage) =>
    (!syoufk || message.syoufk === syoufk) &&
    (!messageMode || message.mode === Number(messageMode)) &&
    (!type || message.type === String(type))

/** One message by its id, or a page of those that fit. */
function listed(found: FamilyMessage[], data: Data) {
  // An id overrides the other filters, and one that is not found gives an empty list, not a
  // refusal.
  const rows = data.messageId ? found.filter(({ id }) => id === data.messageId) : found.filter(fits(data))
  const { data: shown, ...counts } = page(rows, data)
  return ok({ data: shown.map(sentRowOf), ...counts })
}

export default operations({
  page_query: needs('messageId|pageNo messageId|pageSize', ({ caller, data }) =>
    listed(familyMessagesOf(caller), data),
  ),

  /** What has a price, or all. */
  reqOrderList: needs('messageId|payStatusList', ({ caller, data }) => {
    // No list, or an empty one, lets every payment state through. Codes are compared as text, so 0
    // and '0' both match.
    const wanted: unknown[] = data.payStatusList ?? []
    const orders = familyMessagesOf(caller).filter(
      (one) =>
        !one.isOrderDeleted &&
        (data.isNeedPay !== 'Y' || one.price > 0) &&
        (!wanted.length || wanted.map(String).includes(standingOf(one))),
    )
    return listed(orders, data)
  }),

  familyemail_detail: needs('messageId', ({ caller, data }) =>
    ok(sentRowOf(familyMessageOf(caller, data.messageId))),
  ),

  familyemail_send: needs('messageId viewStatus', ({ caller, data }) => {
    const message = familyMessageOf(caller, data.messageId)
    if (message.type !== '2') return refuse('只有收到的家信可以标为已读')
    if (!['1', '2'].includes(standingOf(message))) return refuse('请先支付查看费用')
    // Any value but 1 sets the message back to unread.
    message.isRead = String(data.viewStatus) === '1'
    return ok('')
  }),

  get_message_count: ({ caller, data }) => {
    const unread = familyMessagesOf(caller).filter(
      (one) => one.type === '2' && !one.isRead && fits(data)(one),
    )
    return ok({ notReadLetterCountForFamily: unread.length })
  },
})
