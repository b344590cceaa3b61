import { ref } from 'vue'
import { onLoad, onVouched, openPage, replacePage, vouched } from '@/core/pages'
import { codeGuesses } from '@/core/server'
import { store } from '@/core/store'
import { linkIsTold, useLinkByCode } from '@/features/family/linking'
import { accountPage, type ServiceFolder, services } from '../services'
import { chosenCentre } from './centres'
import { textCode } from './textCode'

const titles = {
  prisonPhone: '视讯电话开通资料填写',
  centrePhone: '视讯电话开通资料填写',
  centreVisits: '开通视讯探视',
  wardenPhone: '开通监区长视讯电话',
}

/** Opens the phone at a unit, with a code that is sent to the account's number. */
export function useOpening(folder: ServiceFolder) {
  const service = services[folder]
  const { is, unitType, chooser, remarkPage } = service
  const title = ref(titles[is])
  const leadsToBooking = ref(false)
  /** What a dialog has to tell. */
  const news = ref<'linked' | 'stranger'>()
  let { codeType } = service

  onVouched((query) => {
    title.value = query.title || title.value
  })
  onLoad((query) => {
    if (is === 'centreVisits') return
    leadsToBooking.value = query.meetingType === '2'
    codeType = query.codeType || codeType
  })

  /** Rehabilitation centres check the code of a visitor themselves. */
  function checkedAs() {
    if (is !== 'centreVisits') return String(codeType)
    return unitType === 'KANSOUSUO' ? codeGuesses.detentionVisits : undefined
  }

  const linking = useLinkByCode({
    unitType,
    choice: is === 'centreVisits' ? chosenCentre : undefined,
    checkedAs,
    namesPhone: is === 'wardenPhone',
    otherwise: is === 'prisonPhone' ? '网络连接失败' : undefined,
    onLinked({ remark }) {
      linkIsTold()
      if (remark && remarkPage) return replacePage(remarkPage, vouched({ ...remark }))
      const offersBooking = leadsToBooking.value || is === 'prisonPhone' || is === 'centreVisits'
      if (!offersBooking) return replacePage(accountPage(folder))
      news.value = 'linked'
    },
    onStranger() {
      news.value = 'stranger'
    },
  })

  const chooseUnit = () =>
    chooser ? openPage(chooser) : openPage('pages/addFamilies/syoufkValidation', { syoufkID: unitType })
  const sendCode = () => textCode(service, { phone: store.familyinfo.phone ?? '', type: codeType })

  return { title, linking, news, leadsToBooking, chooseUnit, sendCode }
}
