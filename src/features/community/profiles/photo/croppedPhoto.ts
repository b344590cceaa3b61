import { storedChoice } from '@/core/pages'

/** The id of a kept file, on its way from the cropper to the profile. */
export const croppedPhoto = storedChoice<string>('croppedPhoto')
