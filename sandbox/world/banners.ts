import { firstPictures } from '../home/start'
import { ok, operations } from '../server/operations'
import { picture } from './files'

interface Banner {
  id: string
  title: string
  paragraphs: string[]
}

const preparing: Banner = {
  id: 'column-1',
  title: '视讯电话，这样准备更安心',
  paragraphs: [
    '请选择安静、明亮的地方，提前十分钟打开应用，确认网络和电量充足。',
    '接通后先让亲人看清您的脸。多说说家里的近况，您的笑容就是最好的鼓励。',
  ],
}
const withChildren: Banner = {
  id: 'column-2',
  title: '带着孩子一起视讯，要注意什么',
  paragraphs: [
    '孩子须是已登记的家属，预约时请一并选择。',
    '可以请孩子准备一幅画或一首歌，短短几分钟也会留下温暖的回忆。',
  ],
}

/** The banner rows of the services, by the column that each of them asks for. */
const columns: Record<string, Banner[]> = {
  sxBannerColumn: [preparing, withChildren],
  tsBannerColumn: [preparing],
  ycBannerColumn: [preparing],
  jyzBannerColumn: [withChildren],
}

export default operations({
  home_banner({ data, server }) {
    if (data.param_token === 'firstBannerColumn') return ok(firstPictures(server))
    const banners = columns[data.param_token] ?? []
    return ok(banners.map(({ id, title }) => ({ id, path: picture(server, title) })))
  },

  home_bannerdetail({ data }) {
    const found = [preparing, withChildren].filter(({ id }) => id === data.id)
    return ok(
      found.map(({ title, paragraphs }) => ({
        title,
        content: paragraphs.map((text) => `<p>${text}</p>`).join(''),
      })),
    )
  },
})
