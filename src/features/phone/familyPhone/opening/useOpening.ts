import { ref, shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { onChosen, onLoad, onVouched, openPage, replacePage, vouched } from '@/core/pages'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { linkIsTold, useLinkSending } from '@/features/family/linking'
import { chosenUnit, type ListedUnit } from '@/features/family/units'
import { codeProblem, complain, isSmsCodeRight } from '@/ui'
import type { PhoneFolder } from '../folders'
import { services } from '../services'
import { chosenCentre } from './centres'
import { textCode } from './textCode'

/** Opens the phone at a unit, with a code that is sent to the account's number. */
export function useOpening(folder: PhoneFolder) {
  const service = services[folder]
  const { is, unitType, chooser, remarkPage } = service
  const title = ref(is === 'centreVisits' ? '开通视讯探视' : '视讯电话开通资料填写')
  const unit = shallowRef<ListedUnit>()
  const code = ref('')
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

  const chooseUnit = () =>
    chooser ? openPage(chooser) : openPage('pages/addFamilies/syoufkValidation', { syoufkID: unitType })
  onChosen<ListedUnit>(chooser ? chosenCentre : chosenUnit, (chosen) => {
    unit.value = chosen
  })

  const sms = () => ({ phone: store.familyinfo.phone ?? '', type: codeType })

  const { submit: link, ...sending } = useLinkSending({
    otherwise: is === 'prisonPhone' ? '网络连接失败' : undefined,
    onLinked({ remark }) {
      linkIsTold()
      if (remark && remarkPage) return replacePage(remarkPage, vouched({ ...remark }))
      if (is === 'centrePhone' && !leadsToBooking.value) return replacePage(`${folder}/open_aiphone`)
      news.value = 'linked'
    },
    onStranger() {
      news.value = 'stranger'
    },
  })

  const { run: submit } = useAction(async () => {
    if (!unit.value) return showToast('请选择单位')
    if (complain(codeProblem(code.value))) return
    const { syoufk, syouname: syoufkname } = unit.value
    const isCheckedWithLink = is === 'centreVisits' && unitType === 'JIEDUSUO'
    if (isCheckedWithLink || (await isSmsCodeRight({ ...sms(), code: code.value })))
      await link({ syoufk, syoufkname, selecttype: unitType, code: code.value })
  })

  const sendCode = () => textCode(service, sms())

  return { title, unit, code, news, leadsToBooking, chooseUnit, sendCode, submit, ...sending }
}
