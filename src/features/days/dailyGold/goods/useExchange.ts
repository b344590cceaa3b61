/*
 * Hands an exchange to `exchanges` and turns its outcome into news, a toast or a notice. Success
 * and too little gold go to `news`, which the page shows; other refusals become a toast. `renew`
 * runs both after an exchange that was made and after one that was not.
 */
import { shallowRef } from 'vue'
import { showToast } from '@/core/notices'
import { openPage } from '@/core/pages'
import { useSending } from '@/ui'
import type { GoldNews } from '../goldNews'
import { type Exchange, exchanges, type GoldProduct } from './products'

const tooLittle: GoldNews = { title: '金币不足', text: '您的金币不足，快去赚取金币吧！' }

/** Exchanges gold for a coupon, once. `renew` is called when what the page shows may have changed. */
export function useExchange(renew: () => unknown) {
  const news = shallowRef<GoldNews>()

  const { submit, ...sending } = useSending(exchanges, {
    what: '兑换',
    name: ({ productName }) => `“${productName}”`,
    check: '查看金币记录',
    otherwise: '请求失败',
    describe: (_, { productName }) => `${productName}兑换成功，请到“我的-优惠券”中查看`,
    show: () => openPage('pages/myProperty/coupon'),
    onMade(_, sent, isAnnounced) {
      // When the success has been announced already, telling it here would show it twice.
      if (!isAnnounced) tellTaken(sent)
      return renew()
    },
    onRefused(reason, { code }) {
      // `exchanges` throws the number 0 for too little gold, even if the service sent the text
      // "0", so the strict comparison holds. A changed price has no code and ends in the toast.
      if (code === 0) tellTooLittle()
      else showToast(reason)
    },
    onNotMade: renew,
  })

  function tellTaken({ productName, gold }: Exchange) {
    news.value = {
      title: '兑换成功',
      text: productName,
      gold,
      note: '请到“我的-优惠券”中查看',
      onward: { text: '去使用', open: () => openPage('pages/home/home') },
    }
  }

  function tellTooLittle() {
    news.value = tooLittle
  }

  // A price of 40 is sent as -40, the form that `exchanges` compares with the current price.
  const exchange = ({ activityId, productId, productName, gold }: GoldProduct) =>
    submit({ activityId, productId, productName, gold: -gold })

  return { ...sending, news, exchange, tellTooLittle }
}
