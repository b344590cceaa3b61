import { type WechatShare, wxModule } from './vendors'

export type WechatScene = WechatShare['scene']

/** Hands a card, a link or a picture to WeChat. Fails when nothing was shared. */
export const shareToWechat = (share: WechatShare) => wxModule.share(share)

/** Opens the service's own WeChat mini program. */
export const openWxMiniProgram = () => wxModule.openWxMiniProgram()

/** Opens any mini program at its first page. */
export const launchMiniProgram = (id: string) => wxModule.launchMiniProgram({ id, path: 'pages/index/index' })

/** Opens the page of the official account's mini program that a banner names. */
export const openOfficialAcountWxMiniProgram = (details: string, familyId: string) =>
  wxModule.openOfficialAcountWxMiniProgram({ details, familyId })
