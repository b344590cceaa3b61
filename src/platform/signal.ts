export interface Signal<T> {
  /** Answers whether anybody listens. */
  raise(value: T): boolean
  /** Returns the function that ends the listening. */
  listen(answer: (value: T) => void): () => void
  once(answer: (value: T) => void): () => void
}

/** Something that the phone reports: everyone who listens has heard it before `raise` returns. */
export function createSignal<T = void>(): Signal<T> {
  const answers = new Set<(value: T) => void>()

  function listen(answer: (value: T) => void) {
    const own = (value: T) => answer(value)
    answers.add(own)
    return () => void answers.delete(own)
  }

  return {
    raise: (value) => {
      const listening = [...answers]
      for (const answer of listening) answer(value)
      return listening.length > 0
    },
    listen,
    once: (answer) => {
      const off = listen((value) => {
        off()
        answer(value)
      })
      return off
    },
  }
}
