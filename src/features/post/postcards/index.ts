export { findCardTemplate } from './cardTemplates'
export { clearCard, newCard, type Postcard, printedFields, uploadCard } from './postcard'
export { findPrintedSides } from './printedSides'
export { useKeptPicture } from './useKeptPicture'
