/*
 * Sets up a mother with two sons in one prison, to show that the monthly limit belongs to each
 * inmate.
 */
import '../../world/demoUnits'
import { link } from '../../world/links'
import { addInmate, addRelative, demoAccount } from '../../world/people'
import { noteRemittance } from './remittances'

// Two sons in one prison. The elder has had most of this month's limit.
demoAccount(
  {
    id: 'family-10',
    phone: '13800138009',
    name: '孙玉珍',
    idcard: '440106196504180063',
    about: '给两个儿子汇款；第一次寄信有优惠',
  },
  (mother) => {
    const inside = { syoufk: 'jy-qingshan', area: '四监区' }
    const elder = addInmate({ ...inside, code: '4401000701', name: '何大勇', idcard: '440106198806210014' })
    const younger = addInmate({ ...inside, code: '4401000702', name: '何小军', idcard: '440106199310050030' })
    for (const son of [elder, younger]) addRelative(son, '父母', mother)
    link(mother, inside.syoufk)
    // Only the paid remittance counts, which leaves the elder 300 of 1000 yuan and the younger the
    // full amount. Noted last, it heads the list.
    noteRemittance(mother, elder, 700, { state: 'failed' })
    noteRemittance(mother, elder, 700, { state: 'paid' })
  },
)
