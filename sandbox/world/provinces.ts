/*
 * Turns a compact table of regions into lists of provinces with their codes, once at loading. The
 * request handler sends them by region, and `provinceOf` searches the same lists.
 */
import { ok, operations } from '../server/operations'

/** The demo family's province comes first, so that it sees its prison at once. */
const regions = {
  south: '广东 440000 广西 450000 海南 460000',
  north: '北京 110000 天津 120000 河北 130000 山西 140000 内蒙古 150000',
  northeast: '辽宁 210000 吉林 220000 黑龙江 230000',
  east: '上海 310000 江苏 320000 浙江 330000 安徽 340000 福建 350000 江西 360000 山东 370000',
  centre: '河南 410000 湖北 420000 湖南 430000',
  southwest: '重庆 500000 四川 510000 贵州 520000 云南 530000 西藏 540000',
  northwest: '陕西 610000 甘肃 620000 青海 630000 宁夏 640000 新疆 650000',
}

/**
 * "广东 440000" becomes name "广东" with mapid "440000". Codes stay text, and the regions keep their
 * order.
 */
const provinces = Object.fromEntries(
  Object.entries(regions).map(([region, text]) => [
    region,
    [...text.matchAll(/(\S+) (\d+)/g)].map(([, name, mapid]) => ({ name, mapid })),
  ]),
)

/**
 * Compares text with text; an unknown code gives undefined.
 */
export const provinceOf = (mapid: string) =>
  Object.values(provinces)
    .flat()
    .find((one) => one.mapid === mapid)?.name

export default operations({
  reqProvinceGetlist: () => ok(provinces),
})
