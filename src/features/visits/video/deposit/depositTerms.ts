import { numFilter, subtractMoney, yuan } from '@/core/format'
import { openPage, vouched } from '@/core/pages'
import { api } from '@/core/server'
import { depositAccount } from '@/features/money/wallet'

export interface DepositTerms {
  /** What the family has ready for deposits, in yuan. */
  usable: number
  /** What the booking asks for. */
  deposit: number
  /** After so many working days the rest comes back by itself; otherwise it has to be applied for. */
  refundDays?: string | number
}

export const usableDeposit = async () => (await depositAccount()).usableDepositBalance ?? 0

export async function unitDeposit(syoufk: string) {
  const { result } = await api.familyphone.get_syou_list_by_id({ syoufk, menuTypes: ['phoneService'] })
  const { depositAmount, depositRefundType, depositDrawTime } = result
  return { deposit: depositAmount, refundDays: depositRefundType === 'AUTO' ? depositDrawTime : undefined }
}

export const amountDue = ({ usable, deposit }: DepositTerms) => Math.max(0, subtractMoney(deposit, usable))

export const payButton = (terms: DepositTerms) => `立即支付${yuan(amountDue(terms))}`

export const payDeposit = (id: string, terms: DepositTerms) =>
  openPage('pages/aiphone/deposit/pay', vouched({ payment: { id, price: amountDue(terms) } }))

/** What the pay pop-up says. */
export function depositNotice(terms: DepositTerms, { asked = numFilter(terms.deposit), name = '押金' } = {}) {
  const rest =
    terms.refundDays === undefined
      ? '剩余押金您可以申请原路退回'
      : `剩余押金将在${terms.refundDays}个工作日内原路退回`
  return {
    title: '可用押金',
    amount: numFilter(terms.usable),
    lines: [
      `提示：监所已开始收费，您的${name}已不足${asked}元，将无法接听视讯来电，请立即支付补齐差额，` +
        `通话完成后将根据实际发生金额进行结算，${rest}，` +
        '可视电话费用由开发方Tamsel平台收取，监狱方不收取任何费用。',
    ],
    button: payButton(terms),
  }
}
