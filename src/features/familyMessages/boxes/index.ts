import { type FunctionalComponent, h } from 'vue'
import type { MessageKindName } from '../service'
import { boxScreens } from './boxes'
import MessageBoxes from './list/MessageBoxes.vue'
import MessageList from './list/MessageList.vue'

/** A tab of the service's home; `part` chooses between received and sent. */
const tabOf =
  (of: MessageKindName): FunctionalComponent<{ part?: number }> =>
  ({ part }) =>
    h(MessageBoxes, { of, part })

export const LettersTab = tabOf('letter')
export const VideosTab = tabOf('video')
export const PhotosTab = tabOf('image')

/** The videos that the family has sent, to whatever unit. */
export const AllVideos: FunctionalComponent = () =>
  h(MessageList, { of: 'video', box: boxScreens.video.boxes[0], isOfAllUnits: true })
