/*
 * Sends a page to WeChat or QQ and tells the server about it. A place offers targets and knows how
 * its shares are recorded; a target turns the detail into a card and names a WeChat scene, or none
 * for QQ. `share` brings the two together and shows a toast for the outcome, without waiting for
 * the record.
 */
import { showToast } from '@/core/notices'
import { askServer, endpointTable, httpJk, unrefused } from '@/core/server'
import { shareToQq } from '@/platform/qq'
import { shareToWechat, type WechatScene } from '@/platform/wechat'
import { settings } from '@/settings'
import { inWechat } from '@/ui/banners'

/** What is shared, as a page of the web. */
export interface ShareDetail {
  href: string
  title?: string
  summary?: string
  imageUrl?: string
  id?: string
  /** "article" and "post" for those of the community, "video"; information has none. */
  type?: string
  /** The family that shares. */
  authorization?: string
}

type Card = Pick<ShareDetail, 'href' | 'title' | 'summary' | 'imageUrl'>

/**
 * Leaves out `id`, `type` and `authorization`, which serve the records and not the card.
 */
const asGiven = ({ href, title, summary, imageUrl }: ShareDetail): Card => ({
  href,
  title,
  summary,
  imageUrl,
})
/**
 * An empty `imageUrl` gives way to the logo, too, because of `||`.
 */
const withPicture = (detail: ShareDetail): Card => ({
  ...asGiven(detail),
  imageUrl: detail.imageUrl || settings.shareLogo,
})
const titledTwice = (detail: ShareDetail): Card => ({ ...withPicture(detail), summary: detail.title })
/**
 * Takes `summary` out before the card is made, so 标题 with 摘要 becomes a card titled 摘要 that has no
 * summary.
 */
const summaryAlone = ({ summary, ...detail }: ShareDetail): Card => ({
  ...withPicture(detail),
  title: summary,
})

const friends = { name: '微信好友', scene: 'WXSceneSession' } as const
const moments = { name: '朋友圈', scene: 'WXSenceTimeline' } as const
const qq = { name: 'QQ' } as const

interface Target {
  name: string
  /** Of WeChat; the others go to QQ. */
  scene?: WechatScene
  card(detail: ShareDetail): Card
  /** Also when nothing was shared. */
  isRecordedFailed?: true
}

interface Place {
  targets: readonly Target[]
  record(detail: ShareDetail): Promise<unknown>
}

const facts = ({ id, summary, href, type }: ShareDetail) => ({ msgId: id, content: summary, url: href, type })

/**
 * Takes failed shares as well, with the status N. A missing sharer is sent as an empty text.
 */
async function recordInChannel(detail: ShareDetail, status: 'Y' | 'N' = 'Y') {
  const record = { ...facts(detail), sharer: detail.authorization ?? '', status }
  return unrefused(await httpJk(endpointTable.cm_shareRecord, record))
}

const isOfCommunity = ({ type }: ShareDetail) => type === 'article' || type === 'post'

/** Where something can be shared from, and in what these places differ. */
export const places = {
  panel: {
    targets: [
      { ...friends, card: asGiven },
      { ...moments, card: asGiven, isRecordedFailed: true },
    ],
    record: (detail) =>
      isOfCommunity(detail)
        ? askServer(endpointTable.shareRecord, { ...facts(detail), sharer: detail.authorization }).catch(() =>
            showToast('网络连接失败，请稍后重试'),
          )
        : recordInChannel(detail),
  },
  sheet: {
    targets: [
      { ...friends, card: withPicture, isRecordedFailed: true },
      { ...moments, card: titledTwice, isRecordedFailed: true },
    ],
    // Unlike in the panel, no sharer is sent for the community, and a failure goes on to `share`,
    // which logs it.
    record: (detail) =>
      isOfCommunity(detail) ? askServer(endpointTable.shareRecord, facts(detail)) : recordInChannel(detail),
  },
  videoSheet: {
    targets: [
      { ...friends, card: summaryAlone },
      { ...moments, card: summaryAlone, isRecordedFailed: true },
      { ...qq, card: titledTwice, isRecordedFailed: true },
    ],
    record: (detail) => recordInChannel(detail),
  },
} satisfies Record<string, Place>

const unrecorded = (failure: unknown) => console.warn('A share was not recorded', failure)

/** The server hears of a share to WeChat before, of one to QQ once it is done; `onRecorded` tells that it has. */
export function share(
  detail: ShareDetail,
  { scene, card, isRecordedFailed }: Target,
  { record }: Place,
  onRecorded = () => {},
) {
  const tellServer = () => void record(detail).then(onRecorded, unrecorded)

  async function send() {
    if (scene) tellServer()
    try {
      await (scene ? shareToWechat({ scene, type: 0, ...card(detail) }) : shareToQq(card(detail)))
    } catch (failure) {
      console.warn('Nothing was shared', failure)
      showToast('分享失败')
      // Goes to the channel even for posts and articles. A share to WeChat was already reported
      // before it failed, so an article in the sheet is first recorded with the community and then
      // here with N.
      if (isRecordedFailed) recordInChannel(detail, 'N').catch(unrecorded)
      return
    }
    showToast('分享成功')
    if (!scene) tellServer()
  }
  // `inWechat` gets the whole of `send`, the record included, so a share that it does not start is
  // not recorded either.
  return scene ? inWechat(send) : send()
}
