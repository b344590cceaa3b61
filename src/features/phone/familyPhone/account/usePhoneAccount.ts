import { ref } from 'vue'
import { goBack, onLoad, onShow, onVouched, openPage, replacePage, routeBelow, vouched } from '@/core/pages'
import type { LinkedUnit } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import type { PhoneFolder } from '../folders'
import { services } from '../services'
import { saveServiceNumbers } from './serviceNumbers'

const none: LinkedUnit[] = []

/** The family's units, and the ways from the account's page. */
export function usePhoneAccount(folder: PhoneFolder) {
  const { is, portal, visits } = services[folder]
  const title = ref('AI视讯亲情电话')
  let leadsToBooking = false

  const units = useRecord(linkedUnits, { otherwise: '获取绑定亲情电话单位失败' })
  /** The balances are worth showing, too, when the units cannot be had. */
  const unitsOrNone = () => (units.state.value === 'failed' ? none : units.record.value)

  onVouched((query) => {
    title.value = query.title || title.value
  })
  onLoad((query) => {
    leadsToBooking = is === 'prisonPhone' && query.meetingType === '2'
    if (is === 'centreVisits' || !store.familyinfo.phone) return
    saveServiceNumbers().catch((failure) => console.warn('The service numbers were not saved', failure))
  })
  onShow(() => units.load())

  const addUnit = () =>
    openPage(`${folder}/aiphone`, leadsToBooking ? vouched({ title: '开通视讯电话', meetingType: 2 }) : {})

  /** Not back into the form that has just opened the phone. */
  const leave = () => ([portal, visits, undefined].includes(routeBelow()) ? goBack() : replacePage(portal))

  return { title, units, unitsOrNone, addUnit, leave }
}
