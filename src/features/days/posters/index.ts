export { uploadPicture } from './uploadPicture'
