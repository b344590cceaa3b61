import { computed, ref } from 'vue'

const portion = 30

/** Of a list that may be long: the rows to draw. Call `more` when people come near the last of them. */
export function useNear<Row>(rows: () => readonly Row[]) {
  const reached = ref(portion)
  const near = computed(() => rows().slice(0, reached.value))
  const isWhole = computed(() => near.value.length === rows().length)
  function more() {
    if (!isWhole.value) reached.value += portion
  }
  return { near, isWhole, more }
}
