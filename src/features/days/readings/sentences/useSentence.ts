/*
 * Steps through daily sentences by touch, starting with those the list page left in storage.
 * `touch` notes where the finger began and on which sentence, and `lift` decides from the distance
 * whether to go back, tell that an end is reached, or fetch more. `next` and `isComplete` carry
 * the paging on from the list.
 */
import { nextTick, ref, shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { goBack, onLoad } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { fetchSentences, handedSentences } from './sentences'

/**
 * When a finger is lifted it is no longer among `touches`, so the place is read from
 * `changedTouches`.
 */
const spotOf = ({ changedTouches: [touch] }: TouchEvent) => ({
  x: touch?.clientX ?? 0,
  y: touch?.clientY ?? 0,
})

/** One sentence after the other, as people swipe. More of them come in before the last is reached. */
export function useSentence(slideOn: () => unknown) {
  const sentences = shallowRef(handedSentences())
  const first = ref(0)
  const current = ref(0)
  const isLoading = ref(false)
  let next = 1
  let isComplete = false
  /** Where a touch began, and on which sentence: the next one may be shown before the finger is lifted. */
  let from = { x: 0, y: 0, at: 0, isScrolled: false }

  onLoad(({ id, pageNo }) => {
    // Here `id` is a position in the handed list, held within its bounds; an empty list gives 0.
    first.value = Math.min(Number(id) || 0, Math.max(0, sentences.value.length - 1))
    current.value = first.value
    next = Number(pageNo) || 1
    if (!sentences.value.length) void more()
  })

  async function more() {
    // Swipes may call this again during a request, which would fetch the same page twice.
    if (isLoading.value || isComplete) return
    isLoading.value = true
    try {
      const { rows, pageCount } = await fetchSentences(next)
      isComplete = next >= pageCount
      next++
      sentences.value = [...sentences.value, ...rows]
    } catch (failure) {
      tellFailure(failure)
    }
    isLoading.value = false
  }

  async function lift(event: TouchEvent) {
    const { x, y } = spotOf(event)
    // Counts the sentence itself: at index 8 of 10 it is 2, at the last one 1.
    const left = sentences.value.length - from.at
    if (y - from.y > 100) {
      // A downward pull in a text that was already scrolled is taken for scrolling back up, not
      // for leaving.
      if (!from.isScrolled) void goBack()
      return
    }
    if (x - from.x > 50 && from.at === 0) return showToast('已加载完毕')
    if (x >= from.x || left >= 3) return
    await more()
    // Another sentence already lay behind this one, so only the store was filled up. From the last
    // one, the slide has to be made here.
    if (left > 1) return
    if (isComplete && current.value === sentences.value.length - 1) return showToast('期待每一个明天')
    // The new sentences must be rendered before there is anything to slide to.
    await nextTick()
    slideOn()
  }

  return {
    sentences,
    first,
    current,
    isLoading,
    more,
    touch(event: TouchEvent) {
      const card = (event.target as Element).closest('article')
      from = { ...spotOf(event), at: current.value, isScrolled: !!card?.scrollTop }
    },
    lift,
  }
}
