/** One note after the other. A browser stays silent on a page that nobody has touched yet. */
function play(sound: AudioContext, frequencies: number[]) {
  const volume = new GainNode(sound, { gain: 0.15 })
  volume.connect(sound.destination)
  for (const [at, frequency] of frequencies.entries()) {
    const note = new OscillatorNode(sound, { frequency })
    note.connect(volume)
    note.start(sound.currentTime + at * 0.25)
    note.stop(sound.currentTime + at * 0.25 + 0.2)
  }
}

const isSilent = () => typeof AudioContext === 'undefined'

/** Rings until the returned function is called. */
export function startRinging() {
  if (isSilent()) return () => {}
  const sound = new AudioContext()
  function ring() {
    if (sound.state === 'running') play(sound, [660, 880, 660, 880])
    else void sound.resume().catch(() => {})
  }
  ring()
  const repeating = setInterval(ring, 2500)
  return () => {
    clearInterval(repeating)
    if (sound.state !== 'closed') void sound.close()
  }
}

/** Asks people to speak, and tells when it is over, also on a phone that stays silent. Returns what breaks it off. */
export function playPrompt(onEnd: () => void) {
  const sound = isSilent() ? undefined : new AudioContext()
  if (sound) play(sound, [523, 659, 784])
  const stop = () => {
    clearTimeout(ending)
    if (sound && sound.state !== 'closed') void sound.close()
  }
  const ending = setTimeout(() => {
    stop()
    onEnd()
  }, 1000)
  return stop
}
