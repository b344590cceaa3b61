import type { Ref } from 'vue'
import { showToast } from '@/core/notices'
import type { Choice } from './bookableDays'

/** A step that needs a slot. Also the last one: a question that is still open may have lost its slot meanwhile. */
export const withSlot = (choice: Readonly<Ref<Choice>>, step: () => unknown) => () =>
  choice.value.slot ? step() : showToast('请选择预约时间段')
