/*
 * Supplies two banners for the `advertisingNew` column and stores the ratings that families give
 * to a call.
 */
import { needs, okByCode, operations, refuse } from '../server/operations'
import { state } from '../server/state'
import { addBanners } from '../world/banners'

addBanners({
  'book-the-next': {
    columns: ['advertisingNew'],
    title: '预约下一次见面',
    leadsTo: '/pages/meetingPackage/video_meeting/video_menu',
    wide: { lines: ['下次再见面'], note: '现在就可以预约', picture: 'clock', look: 'dawn' },
  },
  'clearer-calls': {
    columns: ['advertisingNew'],
    title: '让通话更清楚',
    article: `请在安静、光线充足的地方接听，并把手机放稳。
网络不好时，请靠近窗户或连接无线网络。`,
    wide: { lines: ['让通话更清楚'], note: '几个小办法', picture: 'family' },
  },
})

/** What families have said of a warden's call. */
const ratings = state<{ recordsId: string; star: number; content: string }[]>('ratings', () => [])

export default operations({
  insert_rate: needs(
    'recordsId userId content star',
    ({ data: { recordsId, userId, star, content }, caller }) => {
      // The data names the account as well as the request itself, and the two must agree. The
      // rating is stored without the account, so this is the only place where it is compared.
      if (userId !== caller.id) return refuse('无权为其他账号评价')
      ratings.push({ recordsId, star, content })
      return okByCode('')
    },
  ),
})
