/*
 * Loads an educational article into the shape the article page shows, and offers two things to do
 * with it: sharing it to WeChat and keeping its attachment. The page puts the article into
 * `shared` to begin a share, and `share` takes it out again once a scene is chosen.
 */
import { shallowRef } from 'vue'
import { orElse, showToast, whileLoading } from '@/core/notices'
import { useGoOn } from '@/core/pages'
import { endpointTable, http1 } from '@/core/server'
import { useAction } from '@/core/use'
import { downloadFile, saveFile } from '@/platform/files'
import { shareToWechat, type WechatScene } from '@/platform/wechat'
import type { Article, ArticleLoader } from '@/ui'
import { inWechat } from '@/ui/banners'

interface EducationRecord {
  title?: string
  author?: string | null
  unit_name?: string
  thetime?: string
  content?: string
  enclosure?: string | null
  cover?: string
  view_num?: number
}

interface Education extends Article {
  id: string
  attachment?: string
  cover: string
  views: number
}

/** Without an attachment the server sends the beginning of an address. */
const shortestAddress = 50

export const findEducation: ArticleLoader<Education> = async ({ id = '' }) => {
  const { result } = await http1<EducationRecord | null>(endpointTable.educate_detail, { id })
  if (!result) return undefined
  // These defaults replace undefined but not null, which is why `author` and `enclosure` get their
  // own handling below.
  const { title, author, unit_name, thetime, content = '', enclosure, cover = '', view_num = 0 } = result
  // An address of 49 characters is dropped and one of 50 is kept; null and the empty string give
  // undefined too.
  const attachment = enclosure && enclosure.length >= shortestAddress ? enclosure : undefined
  return {
    id,
    title,
    author: author ?? unit_name,
    date: thetime,
    text: content,
    attachment,
    cover,
    views: view_num,
  }
}

export function useEducation() {
  /** The article for which people choose where to share it. */
  const shared = shallowRef<Education>()

  function share(scene: WechatScene) {
    const article = shared.value
    // Emptied before anything is sent, so a second choice of scene finds no article and stops at
    // the next line.
    shared.value = undefined
    if (!article) return
    const card = {
      href: `${endpointTable.hostip}tamsel/information-detail?id=${encodeURIComponent(article.id)}`,
      title: article.title,
      summary: article.title,
      imageUrl: `${endpointTable.imgip}resources${article.cover}`,
    }
    inWechat(() =>
      shareToWechat({ scene, type: 0, ...card }).catch((failure) =>
        console.warn('Nothing was shared', failure),
      ),
    )
  }

  const goOn = useGoOn()
  const { run: keep } = useAction(async (attachment: string) => {
    const file = await whileLoading(() => downloadFile(attachment)).catch(orElse(''))
    // What `saveFile` resolves with is itself the message shown, so both outcomes end in one
    // toast.
    const news = file
      ? await saveFile(file, attachment).catch(() => '保存失败，请稍后重试')
      : '下载失败，请稍后重试'
    await goOn(() => showToast(news, { duration: 4000 }))
  })

  return { shared, share, keep }
}
