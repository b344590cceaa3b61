/*
 * Lets the lawyer pick the inmate's prison. The page searches through `search` and sets `chosen`;
 * `next` puts the prison into the booking and opens the step for the inmate.
 */
import { shallowRef } from 'vue'
import { IsURL } from '@/core/format'
import { showToast } from '@/core/notices'
import { onLoad, openPage } from '@/core/pages'
import { store } from '@/core/store'
import type { UnitSearch } from '@/features/family/units'
import { keepBooking, useBooking } from '../booking'
import { findPrisons, type ListedPrison } from './prisons'

/** The prison where the inmate is. */
export function usePrisonStep() {
  const booking = useBooking()
  // A new booking starts without companions.
  onLoad(() => {
    store.ls_peers = []
  })

  const chosen = shallowRef<ListedPrison>()
  const search: UnitSearch<ListedPrison> = {
    find: findPrisons,
    failure: '网络连接失败，请稍后重试',
    startsAtPhone: true,
    keepsText: true,
  }

  function next() {
    const prison = chosen.value
    if (!prison) return
    keepBooking({ ...booking, prison })
    // A prison whose `url` is missing counts as an empty text here; one that fails the check gets
    // a notice instead of the next step.
    if (!IsURL(prison.url ?? '')) return showToast(`${prison.name}尚未开通律师会见预约服务，请重新选择`)
    return openPage('pages/meetingPackage/long_meeting_ls/select-criminal')
  }

  return { search, chosen, next }
}
