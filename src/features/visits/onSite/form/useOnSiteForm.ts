/*
 * Holds what is entered on a booking form and leads on to the page where a time is added. Going on
 * waits for the photos, tidies the entries, stops at problems, stores the request and opens the
 * time page, in that order.
 */
import { computed, reactive } from 'vue'
import { onChosen, openPage, useGoOn, useSnapshot, vouched } from '@/core/pages'
import { useAction } from '@/core/use'
import { isRealNamed } from '@/features/account'
import { chosenUnit } from '@/features/family/units'
import { complain, useLeaving, usePhotoUploads } from '@/ui'
import { prepareRequest } from '../onSiteRequest'
import { newEntries, tidy } from './entries'
import { looksComplete, type OnSiteForm, problemsOf, requestOf } from './onSiteForm'

/** The entries of a booking form, and their way to the page that adds a time. */
export function useOnSiteForm(form: OnSiteForm) {
  const entries = reactive(useSnapshot(newEntries))

  const chooseUnit = () => openPage('pages/addFamilies/syoufkValidation', { syoutype: form.service })
  onChosen(chosenUnit, ({ syoufk, syouname }) => {
    entries.unit = { syoufk, syouname }
  })

  // Tidying comes first so that the checks and the request work on the same entries. The request
  // is stored before the page opens because usePreparedRequest reads it from there.
  function openTimes() {
    tidy(entries)
    if (complain(...problemsOf(form, entries))) return
    prepareRequest(requestOf(form, entries))
    return openPage(form.timePage, vouched({ syoufkname: entries.unit.syouname }))
  }
  const goOn = useGoOn()
  const { photosReady } = usePhotoUploads()
  // Unless the photos are ready, nothing is checked or opened.
  const { run: next } = useAction(async () => (await photosReady()) && goOn(openTimes))

  /** Relatives come as the account; others may type who they are. */
  const isOpen = computed(() => isRealNamed() || !form.areRelatives)
  useLeaving(() => isOpen.value, '您有预约信息未提交，确定要退出吗？')

  return { entries, chooseUnit, next, isOpen, isComplete: computed(() => looksComplete(form, entries)) }
}
