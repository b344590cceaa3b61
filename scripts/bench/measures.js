/** What the browser runs for `npm run bench`. Each function is sent there by itself. */

/** Says when the first thing that can be tapped has been painted, and how much had been fetched by then. */
export function noteReady(place) {
  const look = () => {
    if (!document.querySelector(`${place} button, ${place} a, ${place} [role="button"]`)) {
      return requestAnimationFrame(look)
    }
    // First after the frame, as a tap would be: a timer waits while the browser writes its cache of compiled code.
    scheduler.postTask(note, { priority: 'user-blocking' })
  }
  const note = () => {
    const at = performance.now()
    const files = [
      ...performance.getEntriesByType('navigation'),
      ...performance.getEntriesByType('resource'),
    ].filter((file) => !file.name.includes('/server/'))
    const bytes = files.reduce((sum, file) => sum + file.encodedBodySize, 0)
    console.debug(JSON.stringify({ milliseconds: at, kilobytes: bytes / 1024 }))
  }
  requestAnimationFrame(look)
}

/** Answers the time from the next tap until the page at this place has been painted. */
export function timeTap(place) {
  return new Promise((done) => {
    const look = (start) => {
      const page = document.querySelector(place)
      if (!page?.offsetParent || !page.querySelector('button'))
        return requestAnimationFrame(() => look(start))
      setTimeout(() => done(performance.now() - start))
    }
    addEventListener('click', (tap) => look(tap.timeStamp), { capture: true, once: true })
  })
}

/** Plain arithmetic, which tells how fast the machine is just now. */
export function timeSums() {
  const start = performance.now()
  let sum = 1
  for (let count = 0; count < 50_000_000; count++) sum = Math.imul(sum, 31) ^ count
  // Read, or the browser would leave the sums out.
  return performance.now() - start + sum * 0
}

export async function timeCipher() {
  const { strEnc } = await import('/src/core/server/cipher.ts')
  const text = '家书抵万金'.repeat(20_000)
  strEnc('warm up')
  const start = performance.now()
  strEnc(text)
  return performance.now() - start
}

/** 200 keystrokes in a field of the store that stands among a megabyte of others. */
export async function timeKeystrokes() {
  const { store } = await import('/src/core/store/index.ts')
  const settled = () => new Promise((done) => setTimeout(done))
  store.followerList = Array.from({ length: 5000 }, (_, id) => ({ id, text: 'x'.repeat(180) }))
  await settled()
  const start = performance.now()
  for (let key = 0; key < 200; key++) {
    store.detailAddress = `${'address'.repeat(5)}${key}`
    await Promise.resolve()
  }
  await settled()
  return performance.now() - start
}
