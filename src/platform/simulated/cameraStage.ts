import { portrait } from './picture'
import { element } from './sheet'

export interface Stage {
  /** Upright, as a phone films. */
  canvas: HTMLCanvasElement
  sound(): MediaStreamTrack[]
  turn(isFront: boolean): void
  /** Lets go of the camera. */
  close(): void
}

/** Small, since a browser without a graphics card takes long for each filtered picture. */
const size = { width: 270, height: 480 }
const frameRate = 20

/** Draws what the computer's camera sees, or else a face that sways, through the filters that `look` names. */
export function openStage(look: () => string): Stage {
  const canvas = element('canvas', 'simulated-stage')
  Object.assign(canvas, size)
  const pen = canvas.getContext('2d')!
  const face = portrait(1, '#cfe0f5')
  let camera = openCamera(false)

  const drawing = setInterval(() => {
    const { view } = camera
    const isOn = view.videoWidth > 0
    pen.filter = look()
    if (isOn) cover(pen, view, view.videoWidth, view.videoHeight, 0)
    else cover(pen, face, face.width, face.height, 30 * Math.sin(Date.now() / 400))
  }, 1000 / frameRate)

  return {
    canvas,
    sound: () => camera.sound(),
    turn(isFront) {
      if (camera.isFront === isFront) return
      camera.close()
      camera = openCamera(isFront)
    },
    close() {
      clearInterval(drawing)
      camera.close()
    },
  }
}

/** Films the stage, and tells of every piece, until the returned function ends it and gives the film. */
export function filmStage({ canvas, sound }: Stage, onPiece = () => {}) {
  const picture = canvas.captureStream()
  const recorder = new MediaRecorder(new MediaStream([...picture.getTracks(), ...sound()]))
  const pieces: Blob[] = []
  recorder.ondataavailable = ({ data }) => {
    pieces.push(data)
    if (data.size) onPiece()
  }
  recorder.start(100)
  return () =>
    new Promise<Blob>((done) => {
      recorder.onstop = () => {
        for (const track of picture.getTracks()) track.stop()
        done(new Blob(pieces, { type: recorder.mimeType }))
      }
      recorder.stop()
    })
}

function cover(
  pen: CanvasRenderingContext2D,
  picture: CanvasImageSource,
  wide: number,
  high: number,
  sway: number,
) {
  // A little larger than the canvas, so that a swaying picture leaves no gap.
  const scale = 1.15 * Math.max(size.width / wide, size.height / high)
  const [width, height] = [wide * scale, high * scale]
  pen.drawImage(picture, (size.width - width) / 2 + sway, (size.height - height) / 2, width, height)
}

function openCamera(isFront: boolean) {
  const view = element('video')
  const wish = { audio: true, video: { facingMode: isFront ? 'user' : 'environment' } }
  const opening = Promise.resolve(navigator.mediaDevices?.getUserMedia(wish)).catch(() => undefined)
  let stream: MediaStream | undefined
  let isClosed = false
  const stop = () => {
    for (const track of stream?.getTracks() ?? []) track.stop()
  }
  void opening.then((opened) => {
    stream = opened
    if (isClosed) return stop()
    if (!stream) return
    Object.assign(view, { playsInline: true, muted: true, srcObject: stream })
    // Outside the page no video starts by itself.
    return view.play()
  })
  return {
    isFront,
    view,
    sound: () => stream?.getAudioTracks() ?? [],
    close() {
      isClosed = true
      stop()
    },
  }
}
