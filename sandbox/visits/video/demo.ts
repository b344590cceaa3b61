/*
 * Adds three families to the demo world as soon as it is imported, each at a different type of
 * unit. Each callback receives the account's person, creates an inmate, registers the person as a
 * relative and links the person to the inmate's unit. Booking a video call relies on both steps:
 * book refuses an inmate who is not linked, and visitors who are not among the registered
 * relatives.
 */
import { joinCommunity } from '../../world/community'
import { link } from '../../world/links'
import { addInmate, addRelative, demoAccount } from '../../world/people'
import { topUp } from '../../world/topUps'

// At a rehabilitation centre, with too little money for a call, and one relative more than may come at once.
demoAccount(
  {
    id: 'family-4',
    phone: '13800138003',
    name: '李桂英',
    idcard: '440106196511230041',
    about: '预约戒毒所的视频探视',
  },
  (mother) => {
    const son = addInmate({
      code: '4401200321',
      name: '李强',
      idcard: '440106199507300038',
      syoufk: 'jd-chunhui',
      area: '二大队',
    })
    addRelative(son, '父母', mother)
    const others = [
      ['父母', '李德明', '440106196309150012'],
      ['配偶', '黄丽', '440106199604120027'],
      ['子女', '李小雨', '440106201805090024'],
      ['兄弟姐妹', '李芳', '440106199202170046'],
      ['兄弟姐妹', '李刚', '440106199811030019'],
      ['(外)祖父母', '周秀英', '440106194207080022'],
    ] as const
    // The index becomes the last digit of the phone, 13800138020 to 13800138025, so the numbers
    // differ; an eleventh entry would get one digit too many.
    for (const [at, [relation, name, idcard]] of others.entries())
      addRelative(son, relation, { name, idcard, phone: `1380013802${at}` })
    link(mother, son.syoufk)
    topUp(mother, { video: 3 })
  },
)

// At a prison that takes a deposit.
demoAccount(
  {
    id: 'family-5',
    phone: '13800138004',
    name: '张美华',
    idcard: '440106197902060045',
    about: '单位先收押金；家信按月开通',
  },
  (mother) => {
    const son = addInmate({
      code: '4406000789',
      name: '张伟',
      idcard: '440106200002140077',
      syoufk: 'jy-linjiang',
      area: '一监区',
    })
    addRelative(son, '父母', mother)
    addRelative(son, '父母', { name: '张建军', idcard: '440106197706180014', phone: '13800138013' })
    link(mother, son.syoufk)
  },
)

// At a detention centre, and frozen in the community.
demoAccount(
  {
    id: 'family-6',
    phone: '13800138005',
    name: '刘志强',
    about: '预约看守所的视频探视；社区账号已冻结',
    idcard: '440106198301190053',
  },
  (brother) => {
    joinCommunity(brother.id, {
      status: 2,
      message: '您的社区账号因违反社区规范已被冻结，请联系客服。',
      nickName: '志强',
    })
    const inmate = addInmate({
      code: '4401300654',
      name: '刘洋',
      idcard: '440106199903250012',
      syoufk: 'ks-chengdong',
      area: '三号监室',
    })
    // The account holder is registered like any other relative, which lets him be chosen as a
    // visitor himself.
    addRelative(inmate, '兄弟姐妹', brother)
    link(brother, inmate.syoufk)
  },
)
