import { ref } from 'vue'
import { givenUp, whileLoading } from '@/core/notices'
import { onLoad, replacePage, useGoOn, vouched } from '@/core/pages'
import { askServer, endpointTable, tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { askPermission, showSettings } from '@/platform/permissions'

const areAllowed = async () => (await askPermission('camera')) && (await askPermission('microphone'))

/** Opens the roll-call camera in place of this page, with the number to be read aloud there. */
export function useFaceStep() {
  const isRefused = ref(false)
  let wasSentToSettings = false
  let num = ''

  async function askNumber() {
    const { result } = await askServer<string | number | null>(
      endpointTable.autoRecord_namedCopy,
      {},
      { method: 'GET' },
    )
    num = String(result ?? '')
  }

  onLoad(() => void askNumber().catch(tellFailure))

  const goOn = useGoOn()
  const { run: open } = useAction(async () => {
    if (!(await areAllowed())) {
      if (wasSentToSettings) return showSettings()
      isRefused.value = true
      return
    }
    // Always a fresh number; where none comes, the one from before goes, so that nobody is held.
    try {
      await whileLoading(askNumber)
    } catch (failure) {
      if (failure === givenUp && !num) throw failure
      tellFailure(failure)
    }
    await goOn(() => replacePage('pages/shejiao/camera', vouched({ num })))
  })

  function allow() {
    isRefused.value = false
    wasSentToSettings = true
    return open()
  }

  return { isRefused, open, allow }
}
