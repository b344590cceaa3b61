export { forgetUsedFaces } from './keptFace'
