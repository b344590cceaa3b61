export { clearCard, newCard, type Postcard, printedFields, uploadCard } from './postcard'
export { useKeptPicture } from './useKeptPicture'
