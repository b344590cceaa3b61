import { computed, reactive, ref, watch } from 'vue'
import { tidyIdCard, tidyName, tidyPhone } from '@/core/format'
import { whileLoading } from '@/core/notices'
import { openPage, useGoOn } from '@/core/pages'
import { api, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly, useAction } from '@/core/use'
import { ask, complain, type SendingManner, useLeaving, usePhotoUploads, useSending } from '@/ui'
import { type Entries, looksComplete, proofNames, typedValues } from './entries'
import type { ProofForm } from './forms/form'
import { type Application, type Applied, applicationSending, isSameCase, listed } from './sentApplication'

interface ProofEndings extends Pick<SendingManner<Application, Applied>, 'onRefused' | 'onLost'> {
  /** Shows that it has been accepted. While that fails, the next tap repeats this and not the application. */
  show(applied: Applied): Promise<unknown>
  /** What would be lost by leaving. */
  typed?(entries: Entries): unknown[]
}

/** The entries of one form, and their way to the unit. */
export function useProofForm(
  form: ProofForm,
  first: Entries,
  { show, typed = typedValues, ...endings }: ProofEndings,
) {
  const entries = reactive(first)
  const shape = computed(() => form(entries))
  const { photosReady } = usePhotoUploads()
  let accepted: { applied: Applied; isShown: boolean } | undefined

  watch(
    () => entries.relationType,
    () => {
      for (const name of proofNames) entries.photos[name] = ''
    },
  )

  /** What has been sent is not lost. */
  const snapshot = () => JSON.stringify(entries)
  let lastSent = ''
  const leave = useLeaving(() => typed(entries).some(Boolean) && snapshot() !== lastSent)

  async function showAccepted(applied: Applied) {
    lastSent = snapshot()
    accepted = { applied, isShown: false }
    try {
      await show(applied)
      accepted.isShown = true
    } catch (failure) {
      tellFailure(failure)
    }
  }

  const sending = useSending<Application, Applied>(applicationSending, {
    what: '申请',
    name: ({ record }) => `向${record.syoufkname}`,
    check: '查看申请记录',
    otherwise: '提交家属验证资料失败',
    describe: ({ record }) => `您向${record.syoufkname}提交的申请已收到，请等待审核`,
    show: ({ syoufkID }) => openPage('pages/addFamilies/list', { syoufkID }),
    onMade: showAccepted,
    ...endings,
  })

  function tidy() {
    for (const name of shape.value.names ?? []) entries[name] = tidyName(entries[name])
    for (const number of ['idCard', 'perinfoidcard'] as const) entries[number] = tidyIdCard(entries[number])
    entries.phone = tidyPhone(entries.phone)
  }

  const goOn = useGoOn()
  async function send() {
    tidy()
    const { problems, record } = shape.value
    if (complain(...problems)) return
    const application = { record, syoufkID: entries.unit.selecttype }
    if (!accepted || !isSameCase(accepted.applied.record, record)) return sending.submit(application)
    return accepted.isShown ? sendAgain(application) : showAccepted(accepted.applied)
  }

  async function sendAgain(application: Application) {
    if (!(await ask({ msg: '这份申请已经提交过了，确定要再提交一次吗？', successLabel: '再次提交' }))) return
    const rows = await whileLoading(() => listed(application)).catch((failure) => tellFailure(failure))
    if (rows) await sending.submit({ ...application, earlier: rows.map(({ id }) => id) })
  }

  const { run: submit } = useAction(async () => (await photosReady()) && goOn(send))

  return {
    entries,
    shape,
    relationChoice: useRelationChoice(entries),
    isComplete: computed(() => looksComplete(entries)),
    submit,
    isUnclear: sending.isUnclear,
    busy: sending.busy,
    findOut: sending.findOut,
    leave,
  }
}

/** Some units let others than relatives apply; then there is a choice, and the unit's hint for it. */
function useRelationChoice(entries: Entries) {
  const choice = ref<{ tip: string }>()
  const askUnit = latestOnly(
    (syoufk: string) =>
      api.common.check_tm_syou_status({ phone: store.familyinfo.phone ?? '', syoufk, type: 'phoneService' }),
    ({ result }) => {
      choice.value = result.familyCheckWay === 'KIN_POLICE' ? { tip: result.relationTip ?? '' } : undefined
      // Nobody could take back "非亲属" at a unit that does not offer it.
      if (!choice.value) entries.relationType = 'relate'
    },
  )
  watch(
    () => entries.unit,
    ({ syoufk }) => syoufk && askUnit(syoufk).catch(tellFailure),
    { immediate: true },
  )
  return choice
}
