import type { CameraNews } from '@/platform/rollCallCamera'

/** In the order of a roll call. One that was read too quietly goes back from `ending` to `aiming`. */
type Phase = 'opening' | 'aiming' | 'prompting' | 'starting' | 'recording' | 'ending' | 'taken' | 'broken'

export interface Sequence {
  readonly isIphone: boolean
  phase: Phase
  /** When the phase began. */
  since: number
  /** In view just now. */
  faces: number
  /** How often one face alone was seen since the last prompt. */
  sightings: number
  hasPrompted: boolean
  photoPath: string
  videoPath: string
  isVideoReady: boolean
  decibels: number
  /** The phone tells how loud it is. */
  canHear: boolean
  loudReadings: number
  wasTooQuiet: boolean
  /** Shown while people read. */
  secondsLeft: number
  /** The camera owes an answer for long. */
  isLate: boolean
}

export type News =
  CameraNews | { msg: 'promptEnded' | 'tick' | 'broken' } | { msg: 'decibels'; decibels: number }

/** What the phone has to do next. */
export type Order =
  'takePhoto' | 'playPrompt' | 'startRecorder' | 'getDecibels' | 'stopRecorder' | 'finishRecord' | 'tellEnd'

const sightingsNeeded = 31
const loudReadingsNeeded = 2
/** iPhones stop by themselves after so many. */
const loudReadingsOfWholeNumber = 52
const recordingTime = 9100
const patience = 10_000

export const newSequence = (isIphone: boolean, now: number): Sequence => ({
  isIphone,
  phase: 'opening',
  since: now,
  faces: 0,
  sightings: 0,
  hasPrompted: false,
  photoPath: '',
  videoPath: '',
  isVideoReady: false,
  decibels: 0,
  canHear: false,
  loudReadings: 0,
  wasTooQuiet: false,
  secondsLeft: 0,
  isLate: false,
})

/** Takes the sequence on by what is heard at `now`; a tick is due ten times a second. */
export function follow(sequence: Sequence, news: News, now: number): Order[] {
  const { phase, isIphone } = sequence
  const time = now - sequence.since

  function enter(next: Phase, ...orders: Order[]) {
    Object.assign(sequence, { phase: next, since: now, decibels: 0, secondsLeft: 0, isLate: false })
    return orders
  }

  /** The photo may come late, on a slow phone also after the video. */
  function finish() {
    if (sequence.phase !== 'ending' || !sequence.photoPath || !sequence.isVideoReady) return []
    return isIphone ? enter('taken', 'tellEnd') : enter('taken')
  }

  if (phase === 'broken') return []
  switch (news.msg) {
    case 'broken':
      // What was filmed before can still be handed in.
      return phase === 'taken' ? [] : enter('broken')

    case 'startPreview':
      return phase === 'opening' ? enter('aiming') : []

    case 'faces': {
      if (phase === 'opening') enter('aiming')
      // Later on people may look away, and nothing begins anew while they read.
      if (sequence.phase !== 'aiming') return []
      sequence.faces = news.count
      if (news.count === 1) sequence.sightings++
      if (sequence.sightings < sightingsNeeded) return []
      const orders = enter('prompting', 'playPrompt')
      if (!sequence.hasPrompted) orders.push('takePhoto')
      Object.assign(sequence, { sightings: 0, hasPrompted: true })
      return orders
    }

    case 'takePhoto':
      sequence.photoPath = news.path
      return finish()

    case 'promptEnded':
      return enter('starting', 'startRecorder')

    case 'startRecord':
      sequence.loudReadings = 0
      return enter('recording')

    case 'decibels':
      // The last answers come after the end.
      if (phase !== 'recording' && phase !== 'ending') return []
      sequence.canHear = true
      if (phase === 'recording') sequence.decibels = news.decibels
      if (news.decibels > (isIphone ? 50 : 70)) sequence.loudReadings++
      return phase === 'recording' && isIphone && sequence.loudReadings >= loudReadingsOfWholeNumber
        ? enter('ending', 'stopRecorder')
        : []

    case 'stopRecord':
      // Whoever was not heard at all may have read loudly, and would be asked to read for ever.
      if (!sequence.canHear) return enter('broken')
      sequence.wasTooQuiet = sequence.loudReadings < loudReadingsNeeded
      if (sequence.wasTooQuiet) return enter('aiming')
      sequence.videoPath = news.path
      if (isIphone) return ['finishRecord']
      sequence.isVideoReady = true
      return finish()

    case 'finishRecord':
      sequence.isVideoReady = true
      return finish()

    case 'tick':
      if (phase === 'recording') {
        if (time >= recordingTime) return enter('ending', 'stopRecorder')
        const secondsLeft = 8 - Math.floor(time / 1000)
        sequence.secondsLeft = secondsLeft < 8 ? Math.max(0, secondsLeft) : 0
        return ['getDecibels']
      }
      sequence.isLate = time > patience && ['opening', 'starting', 'ending'].includes(phase)
      return []
  }
}
