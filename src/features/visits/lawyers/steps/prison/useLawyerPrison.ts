/*
 * Gives the page a unit search over the lawyers' prisons, holds the one that is chosen, and on
 * `next` writes it into the booking that the later steps read. Without a choice `next` does
 * nothing.
 */
import { shallowRef } from 'vue'
import { IsURL } from '@/core/format'
import { showToast } from '@/core/notices'
import { openPage } from '@/core/pages'
import type { UnitSearch } from '@/features/family/units'
import { keepLawyerBooking, useNewLawyerBooking } from '../lawyerBooking'
import { findLawyerPrisons, type ListedPrison } from './lawyerPrisons'

/** The prison where the inmate is. */
export function useLawyerPrison() {
  const booking = useNewLawyerBooking()

  const chosen = shallowRef<ListedPrison>()
  const search: UnitSearch<ListedPrison> = {
    find: findLawyerPrisons,
    failure: '网络连接失败，请稍后重试',
    startsAtPhone: true,
    keepsText: true,
  }

  function next() {
    const prison = chosen.value
    if (!prison) return
    keepLawyerBooking({ ...booking, prison })
    // The url is only tested here, not opened: without a usable one the lawyer stays on this page
    // to choose another prison.
    if (!IsURL(prison.url ?? '')) return showToast(`${prison.name}尚未开通律师会见预约服务，请重新选择`)
    return openPage('pages/meetingPackage/long_meeting_ls/select-criminal')
  }

  return { search, chosen, next }
}
