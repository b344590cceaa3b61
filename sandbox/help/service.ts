/*
 * Takes feedback from families and gives the service's contact details. On the first day it also
 * stores the chat page and the QR code as base64 among the files, where `serveInfo` points to the
 * code by its key.
 */
import { Buffer } from 'node:buffer'
import { timeText } from '../server/clock'
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { onFirstDay, state } from '../server/state'
import { files } from '../world/files'
import chatPage from './chat.html?raw'
import qrCode from './qr.png?inline'

/** The outside chat provider's page and the service's QR code are among the files from the first day on. */
onFirstDay('serviceFiles', () => {
  files.chat = { type: 'text/html; charset=utf-8', base64: Buffer.from(chatPage).toString('base64') }
  // The inlined picture is a data URL; what follows the comma is its base64 content.
  files.qrCode = { type: 'image/png', base64: qrCode.split(',')[1] ?? '' }
})

interface Feedback {
  id: string
  account: string
  content: string
  paths: string[]
  contact: string
  osType: string
  time: string
}

export const feedback = state<Feedback[]>('feedback', () => [])

export default operations({
  feedback: needs('content paths contract osType', ({ data, caller }) => {
    // The request spells the field `contract`; it is stored as `contact`.
    const { content, paths, contract: contact, osType } = data
    if (paths.length > 3) return refuse('最多上传三张图片')
    // Taken before the entry is added, so the first is `feedback-1`. Numbers stay unique as long
    // as entries are not removed.
    const id = `feedback-${feedback.length + 1}`
    feedback.unshift({ id, account: caller.id, content, paths, contact, osType, time: timeText() })
    return ok(id)
  }),

  serveInfo: ({ server, caller: _ }) =>
    okByCode({
      phoneNumber: '020-87654320',
      wxNumber: 'Tamsel家属服务',
      qrCodeUrl: `${server}files/qrCode`,
      remark: '工作日 9:00 至 18:00 有客服在线',
    }),
})
