import { ok, okByCode, operations } from './server/operations'
import { unitsOf } from './world/links'
import { addPaymentNotes } from './world/notices'

// iPhones may show the entries that take money.
addPaymentNotes({ paystate: 'Y' })

/** The code that says which accounts a unit is paid from: video and voice. */
const bothAccounts = '1'

export default operations({
  rechargeTips: ({ caller }) =>
    ok({
      isShow: true,
      syouList: unitsOf(caller).map(({ syoufk, name }) => ({
        syoufk,
        syouName: name,
        accountType: bothAccounts,
      })),
    }),

  getTipsMsg: () => okByCode('视讯电话1元/分钟，语音电话0.3元/分钟，按实际通话时长计算。'),
})
