import { portrait } from './picture'
import { element } from './sheet'

export interface VideoView {
  element: HTMLElement
  /** Lets go of the camera. */
  close(): void
}

/** One side of a call: a drawn face, in whose place the own side shows the computer's camera, where there is one. */
export function videoView(side: 'peer' | 'self'): VideoView {
  const frame = element('div', `simulated-video ${side}`)
  frame.setAttribute('role', 'img')
  frame.setAttribute('aria-label', side === 'peer' ? '对方的画面' : '自己的画面')
  frame.append(portrait(1, side === 'peer' ? '#d9e4d2' : '#cfe0f5'))
  const camera = side === 'self' ? navigator.mediaDevices?.getUserMedia({ video: true }) : undefined
  const stream = Promise.resolve(camera).catch(() => undefined)

  void stream.then((srcObject) => {
    const playing = { playsInline: true, muted: true, autoplay: true, srcObject }
    if (srcObject) frame.replaceChildren(Object.assign(element('video'), playing))
  })
  async function close() {
    for (const track of (await stream)?.getTracks() ?? []) track.stop()
  }
  return { element: frame, close }
}
