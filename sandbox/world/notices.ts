import { dayText } from '../server/clock'
import { needs, ok, okByCode, operations, page } from '../server/operations'
import { registry } from '../server/registry'
import { paragraphs } from './markup'

interface Notice {
  title: string
  /** One paragraph a line. */
  text: string
}

const rules = registry<Notice>('kind of rules')
const announcements = registry<Notice & { daysAgo: number; leadsTo?: string }>('announcement')
const tips = registry<Notice>('tip')
const serviceTips = registry<string>('service tip')
const notes = registry<string>('payment note')

/** What people read and tick before they use a service, by the kind that its page asks for. */
export const addRules = rules.addAll
/** What is told to everybody, by id; the newest is shown first. */
export const addAnnouncements = announcements.addAll
/** Hints that pages ask for by number; for the others there is none. */
export const addTips = tips.addAll
/** Lines beside an amount, by number; "%price%" stands for the amount. */
export const addServiceTips = serviceTips.addAll
/** Switches and texts around paying, by name; they are sent as they stand. */
export const addPaymentNotes = notes.addAll

const row = (id: string, { title, text }: Notice, daysAgo: number) => ({
  id,
  title,
  content: paragraphs(text),
  cretime: `${dayText(-daysAgo)} 10:00:00`,
})

export default operations({
  reqTerfmccontentPagelist: needs('type', ({ data }) => {
    const found = rules.get(data.type)
    const rows = found ? [{ ...row(data.type, found, 30), status: 'Y' }] : []
    return ok({ data: rows, count: rows.length })
  }),

  getValidityNotice: needs('id|pageNo id|pageSize', ({ data }) => {
    const wanted = announcements
      .entries()
      .filter(([id]) => !data.id || id === data.id)
      .map(([id, one]) => ({ ...row(id, one, one.daysAgo), url: one.leadsTo }))
      .map((one) => ({ ...one, starttime: one.cretime, status: 'Y', way: one.url ? 'direct' : 'text' }))
      .sort((a, b) => b.cretime.localeCompare(a.cretime))
    const { pageCount, ...rows } = page(wanted, data)
    return ok({ ...rows, pageSize: pageCount })
  }),

  getTips: needs('type', ({ data }) => {
    const tip = tips.get(data.type)
    return ok({ id: '', title: tip?.title ?? '', content: tip ? paragraphs(tip.text) : '' })
  }),

  getServiceTipsList: needs('type status', ({ data }) => {
    const content = serviceTips.get(data.type)
    return ok({ data: content ? [{ content }] : [] })
  }),

  reqFamilyinfopayrecordHkstatic: needs('type', ({ data }) => ok({ content: notes.get(data.type) ?? '' })),
  ifios_hkStatic: needs('type', ({ data }) => okByCode({ [data.type]: notes.get(data.type) ?? '' })),
})
