/*
 * Leads a person through the identity checks the server may demand, and then goes on to
 * `onProved`. `begin` asks which checks are wanted, and `confirm` sends the fields of the first
 * open one. Both hand what is left to `proceed`, which keeps it in `open` and goes on once that
 * list is empty; `cancel` empties it without going on.
 */
import { computed, reactive, ref } from 'vue'
import { tidyIdCard, tidyPhone } from '@/core/format'
import { whileLoading } from '@/core/notices'
import { onChosen, onLoad, useGoOn } from '@/core/pages'
import { askResult, askServer, endpointTable, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { chosenUnit } from '@/features/family/units'

const usualTip = '由于你账户长期未使用，为了资金安全，本次提现操作需要验证你本人身份。'

/** What the server may want proved before a withdrawal: "1" who holds the account, "2" who is inside. */
export function useIdentitySteps(onProved: () => unknown) {
  const stepOne = reactive({ name: '', phone: '', idcard: '' })
  const stepTwo = reactive({ syoufk: '', syouname: '', perinfoname: '', perinfoidcard: '' })
  // Each form is sent as it stands, so its keys are the field names of the request.
  const steps = {
    1: { typed: stepOne, check: endpointTable.checkFamilyInfo },
    2: { typed: stepTwo, check: endpointTable.checkPerInfo },
  }
  /** Still to pass; the first is shown. */
  const open = ref<('1' | '2')[]>([])
  const shown = computed(() => open.value[0])
  const isFilled = computed(() =>
    Boolean(shown.value && Object.values(steps[shown.value].typed).every(Boolean)),
  )

  onChosen(chosenUnit, ({ syoufk, syouname }) => Object.assign(stepTwo, { syoufk, syouname }))

  const tsContent = ref(usualTip)
  onLoad(async () => {
    const wish = { type: 'WithdrawalTip' }
    const reply = await askServer<{ content: string }[] | null>(endpointTable.syCodeList, wish).catch(
      () => null,
    )
    tsContent.value = reply?.result?.[0]?.content || usualTip
  })

  const goOn = useGoOn()
  const { run: proceed, busy } = useAction(async (ask: () => Promise<typeof open.value | undefined>) => {
    const left = await whileLoading(ask).catch(tellFailure)
    // Nothing at all means a failure or a cancelled step and leaves `open` alone; an empty list
    // means that nothing is left to prove.
    if (!left) return
    open.value = left
    if (!left.length) await goOn(onProved)
  })

  const begin = () =>
    proceed(async () => {
      // The list ["1", "2"] becomes "1,2" and opens both steps, while null becomes "" and opens
      // none, which leads straight on.
      const result = await askResult<unknown[] | string | null>(endpointTable.withdrawalCheck)
      // A list of codes, or one text that holds them.
      const wanted = String(result ?? '')
      const known = (['1', '2'] as const).filter((step) => wanted.includes(step))
      // Without this, an unknown code such as "3" would leave an empty list and pass for nothing
      // to prove.
      if (wanted && !known.length) throw { message: '暂时不能提现，请联系客服' }
      return known
    })

  const confirm = () =>
    proceed(async () => {
      stepOne.idcard = tidyIdCard(stepOne.idcard)
      stepOne.phone = tidyPhone(stepOne.phone)
      const [step, ...rest] = open.value
      if (step) await askResult(steps[step].check, { ...steps[step].typed })
      // Whoever has cancelled meanwhile is not led on.
      return shown.value && rest
    })

  function cancel() {
    open.value = []
  }

  return reactive({ shown, stepOne, stepTwo, tsContent, isFilled, busy, begin, confirm, cancel })
}
