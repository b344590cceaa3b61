import { reactive, ref, toRef } from 'vue'
import { showToast } from '@/core/notices'
import { onChosen, onLoad, onShow, onVouched, type Route, supersede, useSnapshot } from '@/core/pages'
import { endpointTable, http5, isVerdict } from '@/core/server'
import { store } from '@/core/store'
import type { ListedUnit } from '@/features/family/units'
import { inform, tellSent, useSending } from '@/ui'
import { atOffice, type LinkedOffice, linkedOffice } from './linkedOffice'
import { officeLinking } from './officeLinking'
import { chosenOffice } from './offices'

interface Entries {
  unit?: ListedUnit
  /** Missing until something is typed. */
  code?: string
}

const noOffice = '请选择所在地'

async function requestCode(phone = '') {
  const sms = { phone, busCode: 'checkRollCode', template: '' }
  const { status } = await http5(endpointTable.send_sms_code, sms, { method: 'POST' }, undefined, true)
  return status === 0 ? '该手机号未注册，请先注册' : undefined
}

/** Links the account to a judicial office, or to another one, with a code that is sent to its number. */
export function useOfficeLink() {
  const entries = reactive(useSnapshot((): Entries => ({})))
  const isRefused = ref(false)
  let bindType: 'bind' | 'updateBind' = 'bind'
  let linkedTo: string | undefined

  onLoad(({ type, address2 }) => {
    if (type === 'updateBind') bindType = type
    linkedTo = address2
  })
  // Another phone of the account may have moved the link meanwhile.
  onShow(async () => {
    if (bindType !== 'updateBind') return
    const asBefore = () => linkedTo
    linkedTo = await linkedOffice().then((office) => office?.name, asBefore)
  })
  onVouched(({ address, syoufk }) => {
    if (address && syoufk) entries.unit ??= { syouname: address, syoufk }
  })
  onChosen(chosenOffice, (office) => {
    entries.unit = office
  })

  const isOver = (route: Route) => ['pages/shejiao/related_id', 'pages/shejiao/location'].includes(route)
  const openRollCall = (office: LinkedOffice) => supersede(isOver, 'pages/shejiao/location', atOffice(office))

  const { submit: link, ...sending } = useSending(officeLinking, {
    what: '关联',
    describe: ({ name }) => `已关联${name}`,
    isEnough: ({ syoufk }, _, wish) => syoufk === wish?.syoufk,
    onMade: openRollCall,
    onRefused(reason, failure) {
      if (!isVerdict(failure)) return showToast(reason)
      isRefused.value = true
    },
    onExtra: ({ name }) => inform(`您之前提交的关联也成功了，现在关联的是${name}。如果不对，请点“修改关联”`),
  })

  function submit() {
    const { unit, code } = entries
    if (!unit) return showToast(noOffice)
    if (unit.syouname === linkedTo) return showToast('所选单位已开通，不可重复关联')
    if (code === undefined) return showToast('请输入验证码')
    const { syouname: name, syoufk } = unit
    return link({ name, syoufk, phone: store.familyinfo.phone, smsCode: code, bindType })
  }

  async function sendCode() {
    if (entries.unit) return tellSent(() => requestCode(store.familyinfo.phone), '验证码发送成功')
    showToast(noOffice)
    return false
  }

  const linking = { unit: toRef(entries, 'unit'), code: toRef(entries, 'code'), submit, ...sending }
  return { linking, sendCode, isRefused }
}
