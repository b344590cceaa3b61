import { appLeaves, appReturns } from '../foreground'
import { askInSheet } from './sheet'

/** Another app in front of ours: ours is in the background until the user comes back. */
export async function inOtherApp<Answer>(work: () => Promise<Answer>): Promise<Answer> {
  appLeaves()
  try {
    return await work()
  } finally {
    appReturns()
  }
}

export const openOtherApp = (name: string, text: string) =>
  inOtherApp(() => askInSheet({ title: `模拟${name}`, text, buttons: { 返回应用: undefined } }))
