import { toRef, watch } from 'vue'
import { format } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { goBack, onShow, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { useAction } from '@/core/use'
import { type Postcard, takeSide } from '../postcard'
import { useDownloaded } from '../useDownloaded'
import { composeBack, linesOfGreeting } from './composeBack'
import { greetingLines } from './layout'

/** The back of a card as people write it, and as it is printed. */
export function useBack(card: Postcard) {
  const date = format(new Date(), 'yyyy.MM.dd')
  const background = useDownloaded(() => card.template.backgroundUrl)
  const goOn = useGoOn()
  onShow(() => card.front || goBack())

  // What was composed before does not show the new words, and must not be printed.
  watch([() => card.text, () => card.signature], () => {
    card.back = ''
  })

  const compose = async () => {
    const { text, signature } = card
    return composeBack(await background.load(), { text, signature, date })
  }

  function problem() {
    if (!card.text.trim()) return '明信片内容不能为空'
    return linesOfGreeting(card.text) > greetingLines ? `内容输入最多${greetingLines}行` : ''
  }

  const { run: finish } = useAction(async (next: () => unknown) => {
    // Some phones leave the keyboard open, and nobody must write on what is being printed.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    const why = problem()
    if (why) return showToast(why)
    try {
      await takeSide(card, 'back', () => whileLoading(compose, { title: '图片合成中...' }))
    } catch (failure) {
      return tellFailure(failure, '图片合成失败，请重试')
    }
    showToast('图片合成成功', { icon: 'success' })
    await goOn(next)
  })

  return {
    text: toRef(card, 'text'),
    name: toRef(card, 'signature'),
    date,
    background: background.address,
    finish,
  }
}
