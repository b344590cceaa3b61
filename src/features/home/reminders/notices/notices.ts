import { h } from 'vue'
import { endpointTable } from '@/core/server'
import { store } from '@/core/store'
import { DialogMarkup } from '@/ui'
import { openAddress } from '@/ui/banners'
import { dialog } from '../../questions/questions'
import { type Home, unnoticed } from '../home'

export interface ServerNotice {
  id: string
  title?: string
  content?: string
  /** Where it leads. */
  url?: string
}

/** A text of the server's, for a dialog. */
export function markup(html = '', keepsLines = false) {
  return () => h(DialogMarkup, { html, keepsLines })
}

async function rechargeTip({ findFirst, ask }: Home) {
  const tip = store.familyinfo.id && (await findFirst<ServerNotice>(endpointTable.pushRechargeTips))
  if (!tip) return
  const words = { title: tip.title || '提示', text: markup(tip.content), left: '取消', right: '确定' }
  void ask(dialog('notice', words)).then((isYes) => isYes && tip.url && openAddress(tip.url))
}

async function appointmentNotice({ findFirst, ask }: Home) {
  const notice = await findFirst<ServerNotice>(endpointTable.getAppointmentNotice)
  if (!notice) return
  // It is handed out once, so a stray tap must not take it away unread.
  void ask(
    dialog('notice', { title: '温馨提示', text: markup(notice.content), right: '我已知悉', locked: true }),
  )
}

async function realNameNotice({ find, ask }: Home) {
  const notice = await find<ServerNotice & { isShow?: boolean }>(endpointTable.getPhoneRealnameNotice)
  if (!notice?.isShow) return
  void ask(
    dialog('notice', { title: notice.title || '温馨提示', text: notice.content ?? '', right: '我已知悉' }),
  )
}

export function showNotices(home: Home) {
  const notices = [rechargeTip, appointmentNotice, realNameNotice]
  const findAll = () => Promise.all(notices.map((show) => show(home).catch(unnoticed)))
  return home.expect('notice', home.afterFirstLook().then(findAll))
}
