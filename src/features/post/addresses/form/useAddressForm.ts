import { computed, reactive, ref } from 'vue'
import { tidyPhone, withoutBlanks } from '@/core/format'
import { showToast } from '@/core/notices'
import { handBack, onLoad, useSnapshot } from '@/core/pages'
import { askResult, endpointTable } from '@/core/server'
import { useAction, useRecord } from '@/core/use'
import { ask, complain, useLeaving, useSending } from '@/ui'
import { addressText, type MailAddress } from '../addressBook'
import { useAddressCheck } from '../useAddressCheck'
import { addressProblems, noTexts, textNames } from './addressFields'
import { type SentAddress, savedAddress, sentAddress } from './sentAddress'

/** One entry of the address book: a new one, or with an `id` in the query the one that is changed. */
export function useAddressForm() {
  const id = ref<string>()
  const texts = reactive(useSnapshot(noTexts))
  const isFilled = computed(() => textNames.every((name) => texts[name].trim()))

  const loaded = useRecord(async (): Promise<Pick<MailAddress, 'isDefault'>> => {
    if (!id.value) return { isDefault: '0' }
    const kept = await askResult<MailAddress>(
      endpointTable.get_address_detail,
      { id: id.value },
      { method: 'GET' },
    )
    // After a reload people's own texts are there.
    if (!textNames.some((name) => texts[name])) for (const name of textNames) texts[name] = kept[name] ?? ''
    return kept
  })
  onLoad((query) => {
    id.value = query.id || undefined
    return loaded.load()
  })

  const sending = useSending(sentAddress, {
    what: '保存',
    check: '查看地址列表',
    name: ({ inName }) => `${inName}地址`,
    describe: ({ inName }) => `${inName}的地址已保存`,
    onMade(made: SentAddress) {
      showToast(id.value ? '修改成功' : '添加成功')
      return handBack(savedAddress, { ...made, id: id.value })
    },
  })

  const check = useAddressCheck()
  const question = '为确保您的信件能够及时到达，收件地址请输入收件人所在监区'

  const { run: save } = useAction(async () => {
    const { record } = loaded
    if (!record.value) return
    texts.outPhone = tidyPhone(withoutBlanks(texts.outPhone))
    if (complain(...addressProblems(texts))) return
    const { isDefault } = record.value
    await check(addressText(texts), async () => {
      if (await ask({ msg: question, successLabel: '确定' }))
        await sending.submit({ ...(id.value && { id: id.value }), ...texts, isDefault })
    })
  })

  useLeaving(() => textNames.some((name) => texts[name]), '是否退出本次编辑？')

  return { id, texts, isFilled, loaded, save, ...sending }
}
