import { ref } from 'vue'
import { phonePostCode } from '@/core/server'
import { store } from '@/core/store'
import { useLinkByCode } from '@/features/family/linking'

/** Only prisons have the service. */
export const unitType = 'JIANYU'

type LinkForm = Pick<Parameters<typeof useLinkByCode>[0], 'noUnit' | 'checkedAs' | 'onLinked'>

/** Links a prison with a code that is sent to the account's number. */
export function useUnitLink(form: LinkForm) {
  /** The unit does not know the family. */
  const isStranger = ref(false)
  const linking = useLinkByCode({
    ...form,
    unitType,
    otherwise: '网络连接失败',
    onStranger() {
      isStranger.value = true
    },
  })
  const sendCode = (type = '1') => phonePostCode({ phone: store.familyinfo.phone ?? '', type })
  return { linking, isStranger, sendCode }
}
