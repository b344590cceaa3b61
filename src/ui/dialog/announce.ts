import { shallowReactive, watch } from 'vue'
import { store } from '@/core/store'
import type { DialogOptions } from './createDialog'

interface Announcement extends Omit<DialogOptions, 'success' | 'cancel'> {
  answer(isMain: boolean): void
}

/** The first is shown, the others wait for their turn. */
export const announcements = shallowReactive<Announcement[]>([])

export const isAnnouncing = () => announcements.length > 0

/**
 * Like `ask`, for what people must hear wherever they are by now: it stays through changes of the page, and waits for
 * the end of a call.
 */
export const announce = (options: Omit<Announcement, 'answer'>) =>
  new Promise<boolean>((answer) => {
    const own: Announcement = {
      ...options,
      answer(isMain) {
        if (announcements.includes(own)) announcements.splice(announcements.indexOf(own), 1)
        answer(isMain)
      },
    }
    announcements.push(own)
  })

/** An announcement with nothing to choose; it can be awaited. */
export const inform = (msg: string, title?: string) =>
  announce({ title, msg, cancelLabel: null, successLabel: '我知道了' })

// They are not for whoever signs in next.
watch(
  () => store.familyinfo.id,
  () => {
    for (const one of [...announcements]) one.answer(false)
  },
)
