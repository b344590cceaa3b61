/*
 * Measures, joins, picks and crops videos in the browser. Joining copies encoded packets from clip
 * to clip into a new file, while cropping shows a sheet with two sliders and converts the chosen
 * part. Mediabunny and the video element count in seconds; lengthOf and the duration of a crop are
 * in milliseconds.
 */
import {
  type AttachedImage,
  BlobSource,
  BufferTarget,
  CanvasSink,
  Conversion,
  EncodedAudioPacketSource,
  EncodedPacketSink,
  EncodedVideoPacketSource,
  Input,
  type InputAudioTrack,
  type InputVideoTrack,
  MP4,
  Mp4OutputFormat,
  Output,
  type OutputFormat,
  QTFF,
  WEBM,
  WebMOutputFormat,
} from 'mediabunny'
import { photoFile } from './picture'
import sample from './sample.mp4'
import { askInSheet, element } from './sheet'

const opened = (video: Blob) => new Input({ source: new BlobSource(video), formats: [MP4, QTFF, WEBM] })
const emptyFile = (format: OutputFormat) => new Output({ format, target: new BufferTarget() })
const written = ({ target, format }: ReturnType<typeof emptyFile>) =>
  new Blob([target.buffer!], { type: format.mimeType })

/** In milliseconds. */
export const lengthOf = async (video: Blob) => 1000 * (await opened(video).computeDuration())

/** One film of several, without encoding them anew. It has sound when the first has. */
export async function joinClips(clips: Blob[]) {
  const inputs = clips.map(opened)
  const [first] = inputs
  const video = await first?.getPrimaryVideoTrack()
  const audio = await first?.getPrimaryAudioTrack()
  // Also reached with an empty list, where there is no first clip.
  if (!video?.codec) throw new Error('Nothing was recorded')
  // The first clip decides on the container and codecs for the whole film, so the others must be
  // encoded alike.
  const output = emptyFile(video.codec === 'avc' ? new Mp4OutputFormat() : new WebMOutputFormat())
  const picture = new EncodedVideoPacketSource(video.codec)
  const sound = audio?.codec && new EncodedAudioPacketSource(audio.codec)
  output.addVideoTrack(picture)
  if (sound) output.addAudioTrack(sound)
  // Both tracks have to be added before this, as a started output takes no new ones.
  await output.start()

  let start = 0
  const add = async (
    track: InputAudioTrack | InputVideoTrack | null,
    source: typeof picture | typeof sound,
  ) => {
    // Skips the sound of a clip that has none, and all sound when the first clip had none.
    if (!track || !source) return
    const meta = { decoderConfig: (await track.getDecoderConfig()) as never }
    for await (const packet of new EncodedPacketSink(track).packets()) {
      // Packets count from the start of their own clip. After a first clip of 2 s, the packet at
      // 0.5 s of the second goes to 2.5 s.
      await source.add(packet.clone({ timestamp: start + packet.timestamp }), meta)
    }
  }
  for (const input of inputs) {
    await add(await input.getPrimaryVideoTrack(), picture)
    await add(await input.getPrimaryAudioTrack(), sound)
    start += await input.computeDuration()
  }
  await output.finalize()
  return written(output)
}

const size = { width: 540, height: 960, fit: 'cover' } as const

/** Its picture at a moment. It goes along in the file, since the stand-in server shows it and decodes no videos. */
async function firstPictureOf(video: Blob, at: number): Promise<AttachedImage[]> {
  const track = await opened(video).getPrimaryVideoTrack()
  // Returns within the first round, so one picture is enough. Without a video track or a picture
  // the list is empty, and the file gets no cover.
  for await (const { canvas } of track ? new CanvasSink(track, size).canvases(at) : []) {
    const picture = await photoFile(canvas as HTMLCanvasElement, '')
    return [{ data: new Uint8Array(await picture.arrayBuffer()), mimeType: picture.type, kind: 'coverFront' }]
  }
  return []
}

/** Between two moments, in seconds. */
async function cut(video: Blob, start: number, end: number) {
  const output = emptyFile(new Mp4OutputFormat())
  const conversion = await Conversion.init({
    input: opened(video),
    output,
    trim: { start, end },
    video: { ...size, frameRate: 20 },
    // Taken from the uncut video at start, which is where the cropped film begins.
    tags: async () => ({ images: await firstPictureOf(video, start) }),
  })
  // Pages without a secure address have no encoders.
  if (!conversion.isValid) return video
  await conversion.execute()
  return written(output)
}

export const pickVideo = () =>
  askInSheet<Blob | undefined>({
    title: '模拟相册',
    buttons: {
      示例视频: async () => (await fetch(sample)).blob(),
      从文件选择: chooseVideo,
      取消: undefined,
    },
  })

function chooseVideo(): Promise<Blob | undefined> {
  const input = element('input')
  Object.assign(input, { type: 'file', accept: 'video/*' })
  return new Promise((resolve) => {
    input.onchange = () => resolve(input.files?.[0])
    // Without this the promise would stay pending when the file dialog is closed without a choice.
    input.addEventListener('cancel', () => resolve(undefined))
    input.click()
  })
}

/** Plays the module's crop editor. */
export async function cropInSheet(video: Blob) {
  const length = (await lengthOf(video)) / 1000
  // Serves the preview only and is revoked once the sheet is settled, even if cutting fails. The
  // cropPath is a separate URL, which is not revoked here.
  const address = URL.createObjectURL(video)
  const view = element('video')
  Object.assign(view, { src: address, controls: true, playsInline: true })
  const content = element('div')
  content.append(view)
  const bound = (label: string, value: number) => {
    const row = content.appendChild(element('label', '', label))
    const slider = row.appendChild(element('input', 'bound'))
    // The limits and the step come before the value, because a range input fits its value to them
    // at once: with the default maximum of 100, a value of 130 would become 100.
    Object.assign(slider, { type: 'range', min: 0, max: length, step: 'any', value })
    slider.oninput = () => {
      view.currentTime = slider.valueAsNumber
    }
    return slider
  }
  const [start, end] = [bound('从', 0), bound('到', length)]
  return askInSheet({
    title: '模拟视频剪辑',
    content,
    buttons: {
      使用: async () => {
        // The end is kept at least 0.1 s after the start: sliders at 4 and 2 cut from 4 to 4.1.
        const cropped = await cut(
          video,
          start.valueAsNumber,
          Math.max(end.valueAsNumber, start.valueAsNumber + 0.1),
        )
        return { cropPath: URL.createObjectURL(cropped), duration: await lengthOf(cropped) }
      },
      取消: undefined,
    },
  }).finally(() => URL.revokeObjectURL(address))
}
