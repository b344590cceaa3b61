import type { ShortVideosHalf } from '../vendors'
import { isAllowed } from './settings'

export const shortVideos: ShortVideosHalf = {
  checkPermissionAV: async () => ({ granted: isAllowed('camera') && isAllowed('microphone') }),
}
