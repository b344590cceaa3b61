/*
 * Reads the replies below a consultation and sends what a family adds to it. `followUpToSend`
 * turns a draft into its encoded form, and that same form is sent, looked for among the replies
 * and compared with the kept draft. Comparing raw text instead would miss whatever the encoding
 * changes.
 */
import { utf16toEntities } from '@/core/format'
import { isSince, sendOnce } from '@/core/sending'
import { askResult, endpointTable } from '@/core/server'
import { allRows, askPage } from '@/core/use'
import { pageSize } from '../consultations'
import { forgetSent } from '../useDraft'

/** Below a consultation: an answer of the unit, or what the family has added. */
export interface Reply {
  type: string
  content: string
  createTm: string
}

export const isOfFamily = ({ type }: Pick<Reply, 'type'>) => type === 'family'

export const replyPage = (letterId: string, pageNo: number) =>
  askPage<Reply>(endpointTable.email_reply_list, {
    letterId,
    pageNo,
    pageSize: String(pageSize),
    rank: 'CREATE_TM',
  })

export interface FollowUp {
  letterId: string
  content: string
}

export const followUpDraft = (letterId: string) => `followUpDraft-${letterId}`

export const followUpToSend = ({ letterId, content }: FollowUp) => ({
  letterId,
  content: utf16toEntities(content),
  type: 'family',
})

export const followUps = sendOnce<ReturnType<typeof followUpToSend>, Reply>({
  name: 'sentFollowUp',

  async send(followUp) {
    await askResult(endpointTable.email_reply, followUp)
    // The server's answer is not used, so the reply is made from what was sent; with its empty
    // `createTm`, `idOf` gives undefined.
    return { ...followUp, createTm: '' }
  },

  find: async (sent) =>
    (await allRows((page) => replyPage(sent.letterId, page))).filter(
      (reply) => isOfFamily(reply) && reply.content === sent.content && isSince(sent, reply.createTm),
    ),

  idOf: ({ createTm }) => createTm || undefined,

  forget: (sent) => forgetSent(followUpDraft(sent.letterId), followUpToSend, sent),
})
