import { payModule } from './vendors'

/** A line for the app's native log. Nothing depends on it, so a phone that keeps none is no failure. */
export const saveLog = (text: string) => void payModule.saveLog({ text }).catch(() => {})
