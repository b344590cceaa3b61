import { ref, toRef } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onLoad } from '@/core/pages'
import { endpointTable, type Failure, http, isRefusal, isRefusedByCode, messageOf } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'

function ask() {
  const { idcard: idCard = '', syoufks = [] } = store.familyinfo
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
  /** Why nobody knows: no answer came, people have stopped waiting for it, or the service is disturbed. */
  const trouble = ref('')

  const { run: familyConfirm, busy: isAsking } = useAction(async () => {
    trouble.value = ''
    try {
      const { result } = await whileLoading(ask, { title: '身份验证中...' })
      if (!result) throw { errMsg: 'empty reply' } satisfies Failure
      confirmWith.value = ['1', '2'].includes(String(result.status))
    } catch (failure) {
      // A person who is not known is told of in a reply, so that a bad `code` means other trouble, whatever it says.
      if (!isRefusal(failure) || isRefusedByCode(failure)) {
        trouble.value = messageOf(failure)
        return
      }
      confirmWith.value = false
    }
    showToast(confirmWith.value ? '验证成功' : '验证失败')
  })
  onLoad(familyConfirm)

  return { confirmWith, isAsking, trouble, familyConfirm }
}
