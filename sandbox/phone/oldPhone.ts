/*
 * Serves the older phone pages: it stores face photos, tells the balance of all three purses
 * together, and charges web calls by the minute. The panel also gets links to these pages. Face
 * records live in the server's state, while the charges go to the shared call records.
 */
import type { endpoints } from '../../src/features/phone/oldPhone/endpoints'
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { panelPages } from '../server/panelPages'
import { state } from '../server/state'
import { recordCall } from '../world/calls'
import { fileAt } from '../world/files'
import { unitsOf } from '../world/links'
import { accounts } from '../world/people'
import { balance } from '../world/wallet'

const faceRecords = state<{ phone: string; headImgUrl: string }[]>('faceRecords', () => [])

const balanceUsedUp = 90010001

panelPages('旧版亲情电话', {
  人脸采集: 'pages/video/face/face',
  账户: 'pages/video/record/record',
  充值: 'pages/video/pay/pay',
  视讯测试: 'pages/video/meeting/metting',
})

export default operations<typeof endpoints>({
  saveFaceRecord: needs('headImgUrl', ({ data: { phone = '', headImgUrl } }) => {
    // The photo must have been uploaded before, as only its address is stored here.
    if (!fileAt(headImgUrl)) return refuse('人脸照片不存在，请重新拍照')
    faceRecords.push({ phone, headImgUrl })
    return ok('', { message: '保存成功' })
  }),

  'older.getBalance': ({ caller }) => okByCode({ balance: balance(caller, 'video', 'voice', 'letter') }),

  /** A minute of a call on the web page, paid by the account that its headers name. */
  deductByEaachMinute: needs('roomNum', ({ header }) => {
    // The first check keeps an account without an ID card from ever matching.
    const payer = accounts.find(
      ({ idcard, password }) =>
        idcard && idcard === header.get('IDCARD') && password === header.get('PASSWORD'),
    )
    // The minute is booked at the payer's first unit; without a payer the list is empty and `from`
    // is undefined.
    const [from] = payer ? unitsOf(payer) : []
    if (!payer || !from) return refuse('计费账号不正确')
    // Sixty seconds are recorded first and the balance is read afterwards, so the answer already
    // tells whether a further minute can follow.
    recordCall(payer, from.syoufk, 60, { payMode: 'prePayment' })
    return balance(payer, 'video') > 0 ? ok('') : { status: balanceUsedUp, message: '账户余额不足' }
  }),
})
