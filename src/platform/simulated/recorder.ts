/*
 * Records clips from a simulated camera stage, joins them into one film and lets the user crop a
 * video. The preview opens the stage, each recording adds a take when it ends, and finishing joins
 * the takes gathered so far, so a take has to be complete before that. Progress and results reach
 * the app through the one callback kept in tell.
 */
import type { Clip } from '../recorder'
import type { RecorderViewHalf, ShortVideosHalf } from '../vendors'
import { videoFilters } from '../videoFilters'
import { byCallback, whileAllowed } from './byCallback'
import { filmStage, openStage, type Stage } from './cameraStage'
import { inOtherApp } from './otherApp'
import { cropInSheet, joinClips, lengthOf, pickVideo } from './videoEditing'

interface Take extends Clip {
  film: Blob
}

let tell: (news: { type: string; data?: unknown }) => void = () => {}
let maxDuration = 0
let stage: Stage | undefined
let isFront = false
let folder = ''
let beauty = 0
let takes: Take[] = []
let endTake = async () => {}

/**
 * A function, so that it reads the filter and the beauty level when called. Level 50 gives
 * brightness(1.05).
 */
const look = () =>
  `${videoFilters.find((filter) => filter.folder === folder)?.look} brightness(${1 + beauty / 1000})`

/** Films the stage until `endTake`, or until the clips have reached their limit. */
function film(stage: Stage) {
  // Holds on to the list of this recording. Starting over or cancelling puts a new list into
  // takes, so a take that ends later lands in the old one and is not announced.
  const own = takes
  const before = own.reduce((sum, { clipDuration }) => sum + clipDuration, 0)
  /** Of the first picture, which a busy machine films late. */
  let start = 0
  const end = filmStage(stage, () => {
    start ||= Date.now()
  })
  const progress = setInterval(() => {
    if (!start) return
    const duration = Date.now() - start
    tell({ type: 'onProgress', data: duration })
    // With clips of 4000 and 5000 ms and a limit of 15000, this take is ended at the first tick
    // from 6000 ms on.
    if (before + duration < maxDuration) return
    endTake()
    tell({ type: 'onMaxDuration' })
  }, 100)

  endTake = async () => {
    // Replaced before anything is awaited, so that a tap on stop just after the limit does not end
    // the same take twice.
    endTake = async () => {}
    clearInterval(progress)
    const film = await end()
    // One that ended as it began holds nothing.
    const clipDuration = await lengthOf(film).catch(() => 0)
    own.push({ clipDuration, film })
    if (own === takes) tell({ type: 'onComplete', data: { clipDuration } })
  }
}

export const recorderView: RecorderViewHalf = {
  async initRecordConfig() {
    isFront = false
    folder = ''
    takes = []
  },
  async setMaxDuration({ duration }) {
    maxDuration = duration
  },
  setRecordCallBack: whileAllowed(async (_, report) => {
    tell = report
  }),
  async startPreview({ elementId }) {
    stage ??= openStage(look)
    stage.turn(isFront)
    document.getElementById(elementId)?.replaceChildren(stage.canvas)
  },
  async stopPreview() {
    // Runs as far as asking the film to end before the stage is closed; the take itself is added
    // later.
    endTake()
    stage?.close()
    stage = undefined
  },
  async startRecording() {
    if (stage) film(stage)
  },
  stopRecording: async () => endTake(),
  async deleteLastPart() {
    takes.pop()
  },
  async finishRecording() {
    // Takes of length 0 are left out. If none remains, joinClips throws and no onFinish is told.
    const recording = await joinClips(
      takes.filter(({ clipDuration }) => clipDuration).map(({ film }) => film),
    )
    tell({ type: 'onFinish', data: URL.createObjectURL(recording) })
  },
  async cancelRecording() {
    takes = []
  },
  setLight: async () => {},
  async switchCamera() {
    isFront = !isFront
    stage?.turn(isFront)
  },
  setBeautyStatus: async () => {},
  async setBeautyLevel({ level }) {
    beauty = level
  },
  async applyFilter(options) {
    folder = options.folder
  },
  async removeFilter() {
    folder = ''
  },
}

export const shortVideos: ShortVideosHalf = {
  startCrop: byCallback(async ({ filePath }, report) => {
    // Picking and cropping share one absence of the app. Cancelling either of them gives undefined
    // and thus onCropCancel.
    const cropped = await inOtherApp(async () => {
      const video = filePath ? await (await fetch(String(filePath))).blob() : await pickVideo()
      return video && cropInSheet(video)
    })
    report(cropped ? { type: 'onCropSuccess', data: cropped } : { type: 'onCropCancel' })
  }),
}
