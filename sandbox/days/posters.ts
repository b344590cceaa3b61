/*
 * Answers the requests for covers and page grounds of the countdown days, and stores the poster
 * templates as drawings. Covers and grounds both come from dayPicture by way of pictureOf, which
 * names each by its use and kind. An uploaded cover is kept as the text that was sent, and its
 * address is the reply.
 */
import { needs, ok, okByCode, operations } from '../server/operations'
import { onFirstDay } from '../server/state'
import { keepDrawing, keepText, served } from '../world/files'
import { dayPicture } from './dayPictures'

/** The app has them, too, to choose from. */
const templates = import.meta.glob<string>('/src/features/days/posters/templates/art/*.svg', {
  query: '?raw',
  import: 'default',
  eager: true,
})

// Only the file name is kept from the path: one ending in "art/a.svg" becomes "poster-a.svg".
onFirstDay('poster templates', () => {
  for (const [path, drawing] of Object.entries(templates))
    keepDrawing(`poster-${path.replace(/.*\//, '')}`, drawing)
})

/**
 * The names are the fields of the cover reply, the values the type codes that days carry. DayKind
 * is derived from them, so a new group does not compile until dayPictures.ts has a look for it.
 */
const groups = { countdownDay: '1', memorial: '2', birthday: '3', festival: '4' } as const
export type DayKind = (typeof groups)[keyof typeof groups]

const pictureOf = (server: string, kind: DayKind, use: 'cover' | 'ground') =>
  served(server, `day-${use}-${kind}`, () => dayPicture(kind, use))

/** What a day has for a cover until its family chooses another. */
export const defaultCover = (server: string, kind: DayKind) => pictureOf(server, kind, 'cover')

export default operations({
  getCoverImg: ({ server }) =>
    ok(
      Object.fromEntries(Object.entries(groups).map(([group, kind]) => [group, defaultCover(server, kind)])),
    ),
  backImgList: needs('type', ({ data, server }) => okByCode(pictureOf(server, data.type, 'ground'))),
  uploadCoverFile: needs('base64File type fileName', ({ data, server }) =>
    okByCode(keepText(server, data.base64File)),
  ),
  calendarAppCount: needs('type', () => okByCode()),
})
