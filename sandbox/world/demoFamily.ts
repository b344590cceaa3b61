import './demoUnits'
import { link } from './links'
import { addInmate, addRelative, demoAccount } from './people'
import { move } from './wallet'

/** The family that everybody tries first. Features give it records of their own by these ids. */
export const demoFamily = { id: 'family-1', inmate: '4401000123', syoufk: 'jy-qingshan' }

demoAccount(
  {
    id: demoFamily.id,
    phone: '13800138000',
    name: '王秀兰',
    idcard: '440106196803120028',
    address: '广东省广州市天河区和平路12号',
    agreed: ['aiphone'],
  },
  (mother) => {
    const { inmate: code, syoufk } = demoFamily
    const son = addInmate({ code, name: '李明', idcard: '440106199005170036', syoufk, area: '三监区' })
    addRelative(son, '父母', mother)
    addRelative(son, '父母', { name: '李国华', idcard: '440106196601050011', phone: '13800138010' })
    addRelative(son, '配偶', { name: '周婷', idcard: '440106199109090022', phone: '13800138011' })
    addRelative(son, '兄弟姐妹', { name: '李静', idcard: '440106199403030049', phone: '13800138012' })
    link(mother, syoufk)
    move(mother, 'video', 50, '视讯账户充值', 'recharge-1')
    move(mother, 'voice', 20, '语音账户充值', 'recharge-2')
    move(mother, 'letter', 15, '信件账户充值', 'recharge-3')
  },
)
