export { type LawTip, newestLawTip, tipText } from './law/lawTips'
