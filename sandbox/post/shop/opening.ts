import { needs, okByCode, operations } from '../../server/operations'
import { panelAction } from '../../server/panelAction'
import { state } from '../../server/state'

/** By the place that asks: the app's own tab bar, and that of the letter service. */
const shops = state<Record<string, { flag: boolean; name: string }>>('shops', () => ({
  index: { flag: true, name: '图书顾送' },
  text: { flag: true, name: '商城' },
}))

export default operations({
  isShowShop: needs('type', ({ data }) => okByCode(shops[data.type])),
})

function shopSwitch(label: string, place: string, shownWhere: string) {
  panelAction(`商城：${label}`, () => {
    const shop = shops[place]!
    shop.flag = !shop.flag
    return `${label}已${shop.flag ? '开放' : '关闭'}，重新打开${shownWhere}后可见`
  })
}
shopSwitch('图书顾送', 'index', '首页')
shopSwitch('写信商城', 'text', '写信服务')
