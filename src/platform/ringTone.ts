/** Rings until the returned function is called. A browser stays silent on a page that nobody has touched yet. */
export function startRinging() {
  if (typeof AudioContext === 'undefined') return () => {}
  const sound = new AudioContext()
  function ring() {
    if (sound.state !== 'running') return void sound.resume().catch(() => {})
    const volume = new GainNode(sound, { gain: 0.15 })
    volume.connect(sound.destination)
    for (const [at, frequency] of [660, 880, 660, 880].entries()) {
      const note = new OscillatorNode(sound, { frequency })
      note.connect(volume)
      note.start(sound.currentTime + at * 0.25)
      note.stop(sound.currentTime + at * 0.25 + 0.2)
    }
  }
  ring()
  const repeating = setInterval(ring, 2500)
  return () => {
    clearInterval(repeating)
    if (sound.state !== 'closed') void sound.close()
  }
}
