import { ref } from 'vue'

/** For what lies under the icon: tells while it is scrolled, so that the icon can go aside. */
export function useScrolling() {
  const isScrolling = ref(false)
  let start: Touch | undefined
  const end = () => {
    isScrolling.value = false
  }
  return {
    isScrolling,
    touches: {
      onTouchstart({ touches }: TouchEvent) {
        start = touches[0]
      },
      onTouchmove({ touches: [touch] }: TouchEvent) {
        if (!start || !touch) return
        const [aside, along] = [touch.clientX - start.clientX, touch.clientY - start.clientY]
        if (Math.abs(along) > Math.abs(aside)) isScrolling.value = true
      },
      onTouchend: end,
      onTouchcancel: end,
    },
  }
}
