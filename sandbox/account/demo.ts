/*
 * Sets up two demo accounts when it is imported: one with little more than a phone number, and one
 * for a father, whose callback adds an inmate son, relates the two and links him by the son's
 * `syoufk`.
 */
import { link } from '../world/links'
import { addInmate, addRelative, demoAccount } from '../world/people'

// As a registration leaves it.
demoAccount({ id: 'family-2', phone: '13800138001', about: '刚注册，从实名认证开始' })

demoAccount(
  {
    id: 'family-3',
    phone: '13800138002',
    password: '',
    name: '陈建国',
    idcard: '440106197108150036',
    about: '没有密码，一直用验证码登录',
  },
  (father) => {
    const son = addInmate({
      code: '4401000456',
      name: '陈涛',
      idcard: '440106199211080059',
      syoufk: 'jy-qingshan',
      area: '五监区',
    })
    addRelative(son, '父母', father)
    link(father, son.syoufk)
  },
)
