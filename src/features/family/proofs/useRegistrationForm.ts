import { computed, ref, watch } from 'vue'
import { isIdCard, tidyPhone } from '@/core/format'
import { showToast } from '@/core/notices'
import { onChosen, onLoad, openPage, type Route, vouched } from '@/core/pages'
import { askServer, endpointTable, messageOf, type Tip, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { latestOnly } from '@/core/use'
import { noUnitYet } from '@/features/family/linking'
import { chosenUnit } from '@/features/family/units'
import { phoneToSend, splitPhone } from '@/ui'
import { openRemark } from './acceptance'
import { type Entries, newEntries, requiredValues, typedValues } from './entries'
import type { ProofForm } from './forms/form'
import { receptionForm, registrationForm } from './forms/registrationForm'
import { useProofForm } from './useProofForm'

const statePage = 'pages/addFamilies/familiesState'
const offline = '网络连接失败，请稍后重试'

function ownDetails(): Partial<Entries> {
  const { name = '', idcard: idCard = '', phone = '' } = store.familyinfo
  const { typed, prefix } = splitPhone(phone)
  return { name, idCard, phone: typed, phoneType: prefix, isMainland: !idCard || isIdCard(idCard) }
}

/** Beside a mainland card no prefix can be chosen, so there the number itself holds it. */
function movePrefix(entries: Entries) {
  const phone = tidyPhone(entries.phone)
  const { typed, prefix } = splitPhone(phone)
  if (entries.isMainland) entries.phone = phoneToSend(phone, entries.phoneType)
  else if (typed !== phone) Object.assign(entries, { phone: typed, phoneType: prefix })
}

/** What the family applies for, and where it finds the units that offer it. */
const kinds = {
  family: { shapeOf: registrationForm, chooser: 'pages/addFamilies/syoufkValidation' },
  reception: { shapeOf: receptionForm, chooser: 'pages/reception/syoufkValidation' },
} satisfies Record<string, { shapeOf: ProofForm; chooser: Route }>
export type RegistrationKind = keyof typeof kinds

export function useRegistrationForm(kind: RegistrationKind) {
  const { shapeOf, chooser } = kinds[kind]
  const relation = kind === 'reception' ? store.relations[0] : ''
  const form = useProofForm(shapeOf, newEntries({ phoneType: '+852', relation }), {
    async show(applied) {
      const { remark, syoufkID, record } = applied
      await (remark
        ? openRemark(applied)
        : openPage(statePage, vouched({ confirmState: 1, syoufkID, syoufk: record.syoufk })))
    },
    onRefused: (_, failure) => showFailure(messageOf(failure, offline), failure.status),
    onLost: () => showFailure(offline),
    typed: (entries) => [...requiredValues(entries), ...typedValues(entries)],
  })
  const { entries } = form
  watch(
    () => entries.isMainland,
    () => movePrefix(entries),
  )

  function showFailure(message: string, confirmState = 0) {
    showToast(message)
    return openPage(statePage, vouched({ confirmState, message, syoufkID: entries.unit.selecttype }))
  }

  onLoad(({ syoufkID, again_num }) => {
    entries.unit = noUnitYet(syoufkID || undefined)
    if (again_num === 'first') movePrefix(Object.assign(entries, ownDetails()))
  })

  const chooseUnit = () =>
    openPage(chooser, {
      syoufkID: entries.unit.selecttype,
      syoutype: 'familynews',
    })
  onChosen(chosenUnit, ({ syoufk, syouname: syoufkname, phoneRealname }) => {
    const { selecttype } = entries.unit
    // The reception's form has no place for the proof that this asks for.
    entries.unit = { syoufk, syoufkname, selecttype, ...(kind === 'family' && { phoneRealname }) }
  })

  const tips = kind === 'family' ? useProofTips(entries) : ref<Tip>()
  const proofs = computed(() => {
    const usual = form.shape.value.proofs
    return {
      ...usual,
      title: tips.value?.title || usual.title,
      note: usual.note && (tips.value?.content || usual.note),
    }
  })

  return { ...form, proofs, chooseUnit }
}

/** A unit may have words of its own for the proofs that it wants. */
function useProofTips(entries: Entries) {
  const tips = ref<Tip | null>()
  const load = latestOnly(
    (syoufk: string) => askServer<Tip | null>(endpointTable.getTips, { type: '1', syoufk }),
    ({ result }) => {
      tips.value = result
    },
  )
  watch(
    () => entries.unit.syoufk,
    (syoufk) => load(syoufk).catch(tellFailure),
  )
  return tips
}
