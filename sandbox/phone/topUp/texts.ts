/*
 * Registers the tips and agreements for topping up, by number; each tip has a %price% slot for the
 * amount.
 */
import { addAgreements } from '../../world/agreements'
import { addServiceTips } from '../../world/notices'

addServiceTips({
  9: '%price%元存入视讯账户，用于视频通话。',
  10: '%price%元存入语音账户，用于语音通话。',
  11: '%price%元存入信件账户，用于短信和书信。',
})

addAgreements({
  4: `充值金额存入您的账户，用于亲情电话和视讯电话。
视讯账户与语音账户分开计算，充值前请确认所选账户。
充值一般即时到账，如十分钟后仍未到账，请联系客服。`,
  7: `您充值的金额只能用于平台内的通话和书信服务。
未使用的余额可以申请提现，赠送的金额不能提现。
请在付款前核对账户和金额。`,
})
