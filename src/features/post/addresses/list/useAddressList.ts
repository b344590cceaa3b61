import { computed, reactive, ref, toRef, watch } from 'vue'
import { showToast, whileLoading } from '@/core/notices'
import { onChosen, onShow, useSnapshot } from '@/core/pages'
import { askServer, endpointTable, isRefusal, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction, useRecord } from '@/core/use'
import { ask } from '@/ui'
import { agreed, defaultOf, type MailAddress, readAddresses } from '../addressBook'
import { type AddressTexts, saysSame } from '../form/addressFields'
import { savedAddress, sentAddress } from '../form/sentAddress'

const get = (endpoint: string, id: string) =>
  askServer<{ status?: number } | null>(`${endpoint}/${encodeURIComponent(id)}`, {}, { method: 'GET' })

/** The address book with one entry chosen, as it is picked from and managed. */
export function useAddressList() {
  const book = useRecord(readAddresses)
  const entries = computed(() => book.record.value ?? [])
  const entryOf = (id?: string) => entries.value.find((one) => one.id === id)
  /** Beside the choice, when the address was sent that had no answer as the page was last shown. */
  const kept = reactive(
    useSnapshot((): { chosenId?: string; unansweredAt?: number } => ({
      unansweredAt: sentAddress.unclear()?.at,
    })),
  )
  /** Missing until the page has chosen at first; empty while it is for people to choose. */
  const chosenId = toRef(kept, 'chosenId')
  const chosen = computed(() => entryOf(chosenId.value))
  const defaultId = ref<string>()
  const findDefault = () => {
    defaultId.value = defaultOf(entries.value)?.id
  }

  /** It gets its id from the service, and is found by its texts. */
  let added: AddressTexts | undefined
  onChosen(savedAddress, (saved) => {
    if (!saved.id) added = saved
    // Whoever was corrected may be meant now.
    if (!saved.id || saved.id !== chosenId.value) chosenId.value = ''
    // It counts also when the book cannot be read again.
    book.record.value = book.record.value?.map((one) => (one.id === saved.id ? { ...one, ...saved } : one))
  })
  onShow(() => {
    const at = sentAddress.unclear()?.at
    // People have just sent it, and not waited for its answer.
    if (at && at !== kept.unansweredAt) chosenId.value = ''
    kept.unansweredAt = at
    return book.load()
  })

  /** People may be quicker than the list that holds it. */
  const findAdded = async () => added && !chosen.value && whileLoading(() => book.load())

  watch(book.record, () => {
    // The order under way gets its address as it is now, and none that has been deleted.
    const { id } = store.actaddress
    if (id) store.actaddress = entryOf(id) ?? {}
    if (chosenId.value && !chosen.value) chosenId.value = ''
    const own = entries.value.find((one) => added && saysSame(one, added))
    if (own) {
      added = undefined
      chosenId.value ||= own.id
    }
    findDefault()
  })

  /**
   * For what does no harm when it is repeated. An answer counts at once, also when the book cannot be read again;
   * without one the book tells what has come of it.
   */
  async function change(
    send: () => Promise<unknown>,
    { isDone, done, otherwise }: { isDone: () => boolean; done: string; otherwise: string },
  ) {
    const failure = await whileLoading(send).then(
      () => undefined,
      (reason) => reason,
    )
    const before = book.record.value
    await book.load()
    const isKnown = isRefusal(failure) || book.record.value !== before
    if (!failure || isDone()) showToast(done)
    else tellFailure(failure, isKnown ? otherwise : '没有收到回复，请稍后查看是否已生效')
  }

  const { run: remove } = useAction(async ({ id }: MailAddress) => {
    if (!(await ask({ title: '删除地址', msg: '您确认删除地址吗？' }))) return
    const send = async () => {
      await agreed(get(endpointTable.mail_address_del, id))
      book.record.value = entries.value.filter((one) => one.id !== id)
    }
    await change(send, {
      isDone: () => !entryOf(id),
      done: '删除成功',
      otherwise: '删除失败，请稍后重试',
    })
  })

  const { run: makeDefault } = useAction(async ({ id }: MailAddress) => {
    chosenId.value = defaultId.value = id
    const send = async () => {
      const reply = await get(endpointTable.mail_address_default, id)
      if (reply.message !== 'success') throw reply
      book.record.value = entries.value.map((one) => ({ ...one, isDefault: one.id === id ? 1 : 0 }))
    }
    await change(send, {
      isDone: () => defaultOf(entries.value)?.id === id,
      done: '设置成功',
      otherwise: '设置失败，请稍后重试',
    })
    findDefault()
  })

  return { book, entries, chosenId, chosen, findAdded, defaultId, remove, makeDefault }
}

export type AddressList = ReturnType<typeof useAddressList>
