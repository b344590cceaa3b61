/*
 * Plays a camera that reports faces, takes photos, films and measures loudness. Opening sets the
 * callback and the stage that the other methods rely on; photos and films do nothing without a
 * stage. Results come as news through tell, with object URLs as paths.
 */
import type { CameraNews } from '../rollCallCamera'
import type { MyCameraHalf } from '../vendors'
import { whileAllowed } from './byCallback'
import { filmStage, openStage, type Stage } from './cameraStage'
import { photoFile } from './picture'
import { column, element } from './sheet'

let tell: (news: CameraNews) => void = () => {}
let stage: Stage | undefined
let endFilm: (() => Promise<Blob>) | undefined
let looking: ReturnType<typeof setInterval>
let isQuiet = false

const voice = element('button', 'simulated-notice simulated-voice')
voice.onclick = () => speak(!isQuiet)

function speak(quietly: boolean) {
  isQuiet = quietly
  voice.textContent = `模拟手机：${isQuiet ? '大声' : '小声'}读`
}

export const myCamera: MyCameraHalf = {
  open: whileAllowed(async ({ elementId }, onCamera) => {
    tell = onCamera
    stage = openStage(() => 'none')
    stage.turn(true)
    document.getElementById(elementId)?.replaceChildren(stage.canvas)
    speak(false)
    column().append(voice)
    // One face is reported every 60 ms, but not while a film is running, which endFilm shows.
    looking = setInterval(() => endFilm || tell({ msg: 'faces', count: 1 }), 60)
    tell({ msg: 'startPreview' })
  }),
  async close() {
    clearInterval(looking)
    // The film is ended but its data is dropped, and no stopRecord is told.
    void endFilm?.()
    endFilm = undefined
    stage?.close()
    stage = undefined
    voice.remove()
  },
  // A browser gives its own addresses.
  setPath: async () => {},
  async takePhoto() {
    if (!stage) return
    const photo = await photoFile(stage.canvas, '')
    tell({ msg: 'takePhoto', path: URL.createObjectURL(photo) })
  },
  async startRecorder() {
    if (!stage) return
    endFilm = filmStage(stage)
    tell({ msg: 'startRecord' })
  },
  async stopRecorder() {
    // endFilm stays set until the film is ready, so face news resume only afterwards.
    const film = await endFilm?.()
    endFilm = undefined
    if (film) tell({ msg: 'stopRecord', path: URL.createObjectURL(film) })
  },
  finishRecord: async () => tell({ msg: 'finishRecord' }),
  // Gives 35 to 49 when quiet and 75 to 89 when loud.
  getDecibels: async () => ({ decibels: (isQuiet ? 35 : 75) + Math.floor(15 * Math.random()) }),
}
