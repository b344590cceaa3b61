import { endpointTable, http4, rowsOf } from '@/core/server'
import { type BannerItem, fetchBanners } from '@/ui/banners'

/** The advert, once its picture has arrived. */
export async function fetchAdvert(): Promise<BannerItem | undefined> {
  const banners = await fetchBanners(
    'startBannerColumn',
    { isNeedCurrentTime: true },
    { LOGIN_SOURCE: 'APP' },
  )
  const advert = banners.find(({ show }) => show === '1')
  if (!advert?.path) return undefined
  await arrival(advert.path)
  return advert
}

const arrival = (address: string) =>
  new Promise((resolve, reject) => {
    const picture = new Image()
    picture.onload = resolve
    picture.onerror = reject
    picture.src = address
  })

/** What a new family is shown first, once the first of the pictures has arrived. */
export async function fetchFirstPictures(): Promise<string[]> {
  const column = { param_token: 'firstBannerColumn' }
  const { result } = await http4<{ path: string }[] | null>(endpointTable.home_banner, column, {
    method: 'POST',
  })
  const pictures = rowsOf(result)
    .map(({ path }) => path)
    .filter(Boolean)
  if (pictures[0]) await arrival(pictures[0])
  return pictures
}
