import { type Ref, ref, shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { type HandOver, onChosen } from '@/core/pages'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { chosenUnit, type ListedUnit } from '@/features/family/units'
import { codeProblem, complain, isSmsCodeRight } from '@/ui'
import { untoldLink } from '../bind/sentBind'
import { type LinkManner, useLinkSending } from '../bind/useLinkSending'

/** What `<LinkByCodeScreen>` shows. */
export interface LinkByCode
  extends Pick<ReturnType<typeof useLinkSending>, 'findOut' | 'busy' | 'isUnclear'> {
  unit: Ref<ListedUnit | undefined>
  code: Ref<string | undefined>
  submit(): unknown
}

interface CodeManner extends LinkManner {
  /** The type of the units that can be chosen. */
  unitType: string
  /** Where the choice comes from. */
  choice?: HandOver<ListedUnit>
  /** Said while none is chosen. */
  noUnit?: string
  /** What the code was sent for, where it is checked before the unit is asked. */
  checkedAs?(): string | undefined
  /** The server wants the number, too. */
  namesPhone?: boolean
}

/** Links a unit with a code that is sent to the account's number. */
export function useLinkByCode({
  unitType,
  choice = chosenUnit,
  noUnit = '请选择单位',
  checkedAs,
  namesPhone,
  ...manner
}: CodeManner) {
  const unit = shallowRef<ListedUnit>()
  const code = ref('')
  onChosen(choice, (chosen) => {
    unit.value = chosen
  })

  const isRight = (type?: string) =>
    !type || isSmsCodeRight({ phone: store.familyinfo.phone ?? '', type, code: code.value })

  const { submit: link, ...sending } = useLinkSending(manner)
  const { run: submit } = useAction(async () => {
    if (!unit.value) return showToast(noUnit)
    if (complain(codeProblem(code.value))) return
    const { syoufk, syouname: syoufkname } = unit.value
    const wish = { syoufk, syoufkname, selecttype: unitType }
    const linked = untoldLink(wish)
    if (linked) return manner.onLinked(linked)
    const phone = namesPhone ? store.familyinfo.phone : undefined
    if (await isRight(checkedAs?.())) await link({ ...wish, code: code.value, phone })
  })

  return { unit, code, submit, ...sending }
}
