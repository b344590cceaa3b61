import { type FunctionalComponent, h } from 'vue'
import type { MessageKindName } from '../service'
import MessageBoxes from './list/MessageBoxes.vue'

/** A tab of the service's home; `part` chooses between received and sent. */
const tabOf =
  (of: MessageKindName): FunctionalComponent<{ part?: number }> =>
  ({ part }) =>
    h(MessageBoxes, { of, part })

export const LettersTab = tabOf('letter')
export const VideosTab = tabOf('video')
export const PhotosTab = tabOf('image')
