import { appLeaves, appReturns } from '../foreground'
import { askInSheet } from './sheet'

/** Another app in front of ours: ours is in the background until the user comes back. */
export async function inOtherApp<Answer>(work: () => Promise<Answer>): Promise<Answer> {
  appLeaves()
  try {
    return await work()
  } finally {
    // Also after a look at another tab of the browser, from which ours came back too early.
    appLeaves()
    appReturns()
  }
}

export const openOtherApp = (name: string, text: string) =>
  inOtherApp(() => askInSheet({ title: `模拟${name}`, text, buttons: { 返回应用: undefined } }))
