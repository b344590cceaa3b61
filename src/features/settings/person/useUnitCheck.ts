import { ref, toRef } from 'vue'
import { givenUp, showToast, whileLoading } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { endpointTable, http, isRefusal } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'

function ask() {
  const { idcard: idCard, syoufks = [] } = store.familyinfo
  const json = { idCard, type: 'V', syoufk: store.syoufkSelected || syoufks[0]?.syoufk }
  return http<{ status?: string | number } | null>(
    endpointTable.phoneVerifyAllSyou,
    { json },
    { method: 'POST' },
  )
}

/** Whether a unit knows the signed-in family member. The outcome is kept for the pages that need to know it. */
export function useUnitCheck() {
  const confirmWith = toRef(store, 'isConfirm')
  /** No answer came, or people have stopped waiting for it. */
  const isUnknown = ref(false)

  const { run: familyConfirm, busy: isAsking } = useAction(async () => {
    isUnknown.value = false
    try {
      const { result } = await whileLoading(ask, { title: '身份验证中...' })
      if (!result) return
      confirmWith.value = ['1', '2'].includes(String(result.status))
    } catch (failure) {
      isUnknown.value = !isRefusal(failure)
      if (failure === givenUp) return
      confirmWith.value = false
    }
    showToast(confirmWith.value ? '验证成功' : '验证失败')
  })
  onLoad(familyConfirm)

  return { confirmWith, isAsking, isUnknown, familyConfirm }
}
