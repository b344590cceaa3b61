/*
 * Runs the roll call's sequence against a simulated phone and clock. `capture` passes news to
 * `follow`, records the orders that come back in `done`, and answers some of them at once, which
 * may bring further orders. Time moves only in `wait`, so the tests can state phases and times
 * exactly.
 */
import { expect, it } from 'vitest'
import { follow, type News, newSequence, type Order } from './sequence'

/**
 * Has to equal `sightingsNeeded` in the sequence, which is not exported.
 */
const enough = 31

/** A phone that does at once what it is told, while people read with this loudness; with 0 it tells none. */
function capture({ isIphone = false, decibels = 80 } = {}) {
  const sequence = newSequence(isIphone, 0)
  const done: Order[] = []
  let now = 0
  // Calls itself with the phone's answers. `follow` has moved the sequence on before the loop
  // starts, so an answer meets the new phase. `playPrompt` and `finishRecord` get no answer here;
  // tests report those ends themselves.
  function hear(news: News) {
    for (const order of follow(sequence, news, now)) {
      done.push(order)
      if (order === 'takePhoto') hear({ msg: 'takePhoto', path: `photo at ${now}` })
      if (order === 'startRecorder') hear({ msg: 'startRecord' })
      if (order === 'getDecibels' && decibels) hear({ msg: 'decibels', decibels })
      if (order === 'stopRecorder') hear({ msg: 'stopRecord', path: `video at ${now}` })
    }
  }
  function see(count: number, times = 1) {
    for (let time = 0; time < times; time++) hear({ msg: 'faces', count })
  }
  function wait(milliseconds: number) {
    for (const end = now + milliseconds; now < end; ) {
      now += 100
      hear({ msg: 'tick' })
    }
  }
  // The recorder answers at once and no tick has passed before `wait`, so recording begins at the
  // current `now`.
  function read(milliseconds: number) {
    see(1, enough)
    hear({ msg: 'promptEnded' })
    wait(milliseconds)
  }
  const speak = (loudness: number) => {
    decibels = loudness
  }
  return { sequence, done, hear, see, wait, read, speak }
}

it('begins once one face alone was seen often enough, also with others in between', () => {
  const { sequence, done, see } = capture()
  see(1, enough - 1)
  // Two faces or none neither add to the count nor reset it: it stays at 30, and the single
  // sighting below makes 31.
  see(2, enough)
  see(0, enough)
  expect(done).toEqual([])
  see(1)
  expect(done).toEqual(['playPrompt', 'takePhoto'])
  see(1, 2 * enough)
  expect(done).toHaveLength(2)
  expect(sequence.phase).toBe('prompting')
})

it('films for nine seconds, of which people see seven', () => {
  const { sequence, read, wait } = capture()
  read(0)
  const seen = []
  for (let second = 0; second < 9; second++) {
    seen.push(sequence.secondsLeft)
    wait(1000)
  }
  // The first second shows 0 because 8 is not below 8; after 1000 ms it is 8 - 1 = 7, after 8000
  // ms 8 - 8 = 0. Recording stops only at 9100, one tick after this loop.
  expect(seen).toEqual([0, 7, 6, 5, 4, 3, 2, 1, 0])
  expect(sequence.phase).toBe('recording')
  wait(100)
  expect(sequence).toMatchObject({ phase: 'taken', photoPath: 'photo at 0', videoPath: 'video at 9100' })
})

it('lets people who read too quietly read again, and keeps their photo', () => {
  const { sequence, done, read, wait, speak } = capture({ decibels: 70 })
  read(9000)
  // The 70 so far is not above the limit of 70, so no reading counted. The tick at 9100 orders the
  // stop without asking for another, so 71 is first heard in the second attempt, which ends at
  // 9100 + 9100 = 18200.
  speak(71)
  wait(100)
  expect(sequence).toMatchObject({ phase: 'aiming', wasTooQuiet: true, videoPath: '' })
  read(9100)
  expect(sequence).toMatchObject({ phase: 'taken', photoPath: 'photo at 0', videoPath: 'video at 18200' })
  expect(done.filter((order) => order === 'takePhoto')).toHaveLength(1)
})

it('asks nobody to read louder while the phone does not tell how loud it is', () => {
  const { sequence, read } = capture({ decibels: 0 })
  read(9100)
  expect(sequence).toMatchObject({ phase: 'broken', wasTooQuiet: false })
})

it('stops early on an iPhone, and has the video only when its file is ready', () => {
  const { sequence, done, read, wait, hear } = capture({ isIphone: true, decibels: 51 })
  // 51 is above the iPhone limit of 50, and 5100 ms bring 51 loud readings; the next tick brings
  // the 52nd, which ends the recording.
  read(5100)
  expect(sequence.phase).toBe('recording')
  wait(100)
  expect(done.slice(-2)).toEqual(['stopRecorder', 'finishRecord'])
  expect(sequence.phase).toBe('ending')
  hear({ msg: 'finishRecord' })
  expect(sequence.phase).toBe('taken')
})

it('waits for a photo that comes after the video', () => {
  const { sequence, read, wait, hear } = capture()
  read(9000)
  // The simulated phone delivered its photo at once, so it is taken away here to act as one still
  // to come.
  sequence.photoPath = ''
  wait(100)
  expect(sequence.phase).toBe('ending')
  hear({ msg: 'takePhoto', path: 'late' })
  expect(sequence.phase).toBe('taken')
})

it('ends when the camera fails, but keeps what is taken', () => {
  const { sequence, done, see, hear } = capture()
  see(1, enough)
  hear({ msg: 'broken' })
  hear({ msg: 'promptEnded' })
  expect(sequence.phase).toBe('broken')
  expect(done).not.toContain('startRecorder')

  const finished = capture()
  finished.read(9100)
  finished.hear({ msg: 'broken' })
  expect(finished.sequence.phase).toBe('taken')
})

it('says when the camera does not answer, and goes on when it does', () => {
  const { sequence, see, wait } = capture()
  // Patience has to be exceeded, not just reached: 10,000 ms are not yet late, the tick at 10,100
  // is.
  wait(10_000)
  expect(sequence.isLate).toBe(false)
  wait(100)
  expect(sequence.isLate).toBe(true)
  // A face leads from `opening` to `aiming`, a phase in which no wait counts as late.
  see(1)
  wait(60_000)
  expect(sequence).toMatchObject({ phase: 'aiming', isLate: false })
})
