/*
 * Registers the Chinese rules and payment note for remittances as soon as it is loaded.
 */
import { paragraphs } from '../world/markup'
import { addPaymentNotes, addRules } from '../world/notices'

addRules({
  hknotice: {
    title: '汇款须知',
    text: `款项将存入亲人的个人账户，单笔不超过一千元。
到账需要一至三个工作日。`,
  },
})

addPaymentNotes({ ysPayment: paragraphs('预存款项将存入亲人的个人账户，到账需要一至三个工作日。') })
