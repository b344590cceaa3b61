import { computed, ref, useTemplateRef, watch } from 'vue'
import { scrollManner } from '@/platform/motion'
import { letterSize } from '@/platform/textSize'
import { layOut, type Shelf, shelfAt } from './shelves'

/** More than the tallest phone shows, in rpx. */
const screenful = 1900

/** Keeps the column of categories and the goods beside it in step. The template has both as `column` and `pane`. */
export function useShelfScroll(shelves: () => readonly Shelf[]) {
  const column = useTemplateRef<HTMLElement>('column')
  const pane = useTemplateRef<HTMLElement>('pane')
  /** As high as all goods together. */
  const list = useTemplateRef<HTMLElement>('list')

  const letters = letterSize()
  const layout = computed(() => layOut(shelves(), letters))
  const place = ref(0)
  const current = computed(() => shelfAt(place.value, layout.value.tops))

  // Two numbers, so that scrolling draws nothing anew before another row comes near.
  const first = computed(() =>
    layout.value.items.findIndex(({ top, height }) => top + height > place.value - screenful),
  )
  const count = computed(
    () => layout.value.items.filter(({ top }) => top < place.value + 2 * screenful).length - first.value,
  )
  const near = computed(() => layout.value.items.slice(first.value, first.value + count.value))

  const pixels = () => list.value!.getBoundingClientRect().height / layout.value.height

  function follow() {
    const size = pixels()
    if (size) place.value = pane.value!.scrollTop / size
  }

  /** A long way is only slid at its end: a cheap phone could not draw all that lies between. */
  function goTo(shelf: number) {
    const { scrollTop, clientHeight } = pane.value!
    const top = layout.value.tops[shelf]! * pixels()
    const way = Math.max(-clientHeight, Math.min(clientHeight, top - scrollTop))
    pane.value!.scrollTop = top - way
    pane.value!.scrollTo({ top, behavior: scrollManner() })
  }

  watch(current, (shelf) => {
    const before = column.value?.querySelectorAll('button')[Math.max(0, shelf - 1)]
    column.value?.scrollTo({ top: before?.offsetTop, behavior: scrollManner() })
  })

  return { layout, near, current, follow, goTo }
}
