import { ref } from 'vue'
import { goBack, onLoad, onShow, onVouched, openPage, replacePage, routeBelow, vouched } from '@/core/pages'
import { askResult, endpointTable, type LinkedUnit, type Page, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { useRecord } from '@/core/use'
import { linkedUnits } from '@/features/family/units'
import { type ServiceFolder, services } from '../services'
import { saveServiceNumbers } from './serviceNumbers'

const none: LinkedUnit[] = []

/** The units whose ward heads can call the family. */
async function unitsOfWardens(): Promise<LinkedUnit[]> {
  type Row = LinkedUnit & { syouName: string }
  const result = await askResult<Page<Row> | null>(endpointTable.warden_open, { type: 'jyzrx' })
  return rowsOf(result?.data).map((row) => ({ ...row, syouname: row.syouName }))
}

/** The family's units, and the ways from the account's page. */
export function usePhoneAccount(folder: ServiceFolder) {
  const { is, portal, visits, title: usualTitle } = services[folder]
  const title = ref(usualTitle)
  let leadsToBooking = false

  const units = useRecord(is === 'wardenPhone' ? unitsOfWardens : linkedUnits, {
    otherwise: '获取绑定亲情电话单位失败',
  })
  /** The balances are worth showing, too, when the units cannot be had. */
  const unitsOrNone = () => (units.state.value === 'failed' ? none : units.record.value)

  onVouched((query) => {
    title.value = query.title || title.value
  })
  onLoad((query) => {
    leadsToBooking = is === 'prisonPhone' && query.meetingType === '2'
    if (['centreVisits', 'wardenPhone'].includes(is) || !store.familyinfo.phone) return
    saveServiceNumbers().catch((failure) => console.warn('The service numbers were not saved', failure))
  })
  onShow(() => units.load())

  function addUnit() {
    if (is === 'wardenPhone') return openPage(`${folder}/aiphone`, { meetingType: 2 })
    return openPage(
      `${folder}/aiphone`,
      leadsToBooking ? vouched({ title: '开通视讯电话', meetingType: 2 }) : {},
    )
  }

  /** Not back into the form that has just opened the phone. */
  const leave = () => ([portal, visits, undefined].includes(routeBelow()) ? goBack() : replacePage(portal))

  return { title, units, unitsOrNone, addUnit, leave }
}
