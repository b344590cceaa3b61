export { withDiscounts } from './draft/discounts'
export { clearDraft, isLetterStep, letterSteps, type Writing, writingOf } from './draft/draft'
export { fittingPackage, type PhotoChoice, photosPrice } from './draft/packages'
export { addPrices, fenOf, noPrice, type Price, priceOf, yuanText } from './draft/price'
