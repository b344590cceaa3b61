import { wxModule } from './vendors'

/** Opens the service's own WeChat mini program. */
export const openWxMiniProgram = () => wxModule.openWxMiniProgram()

/** Opens any mini program at its first page. */
export const launchMiniProgram = (id: string) => wxModule.launchMiniProgram({ id, path: 'pages/index/index' })

/** Opens the page of the official account's mini program that a banner names. */
export const openOfficialAcountWxMiniProgram = (details: string, familyId: string) =>
  wxModule.openOfficialAcountWxMiniProgram({ details, familyId })
