import { ref } from 'vue'
import { onLoad } from '@/core/pages'
import { useRecord } from '@/core/use'
import { findPrintedSides } from '../findPrintedSides'
import { newCard, orderedCard } from '../postcard'
import { useKeptPicture } from '../useKeptPicture'

/** Both sides of a card: as they lie on the phone, or, of a placed order, as the service prints them. */
export function useCardPreview() {
  const card = ref(newCard)
  const front = useKeptPicture(() => card.value.front)
  const back = useKeptPicture(() => card.value.back)
  const printed = useRecord(findPrintedSides)
  const isPlaced = ref(false)

  onLoad(({ orderId, card: which }) => {
    if (which === 'ordered') card.value = orderedCard
    isPlaced.value = Boolean(orderId)
    if (orderId) void printed.load(orderId)
  })

  return { card, front, back, printed, isPlaced }
}
