import { onBeforeUnmount, onMounted, type ShallowRef } from 'vue'

interface Wheels {
  $el: Element
  /** Ends their turning. */
  confirm(): unknown
}

/**
 * For what a `<van-picker>` or its like shows. Its wheels turn on for a second and tell only then where they stand, so
 * that "确定" would take the old value. A tap beside them has them tell at once.
 */
export function stopForTaps(...all: Readonly<ShallowRef<Wheels | null>>[]) {
  const stop = ({ target }: Event) => {
    for (const { value: wheels } of all) if (!wheels?.$el.contains(target as Node)) wheels?.confirm()
  }
  onMounted(() => addEventListener('pointerdown', stop, true))
  onBeforeUnmount(() => removeEventListener('pointerdown', stop, true))
}
