export { default as SignGlyph } from './horoscope/SignGlyph.vue'
export { type LawTip, newestLawTip, tipText } from './law/lawTips'
