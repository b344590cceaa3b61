import sample from '../../src/platform/simulated/sample.mp4?inline'
import { onFirstDay } from '../server/state'
import { files } from '../world/files'

/** The same that the simulated phone has in its album. */
onFirstDay('sample video', () => {
  files['guide-video'] = { type: 'video/mp4', base64: sample.replace(/.*,/, '') }
})
