export { findCardTemplate } from './cardTemplates'
export { clearCard, newCard, type Postcard, printedFields, uploadCard } from './postcard'
export { useKeptPicture } from './useKeptPicture'
