/*
 * Sets up two demo accounts that have an identity but no unit yet, and five units that each answer
 * a request to link differently. Which answer comes follows from the fields of the unit: `remark`
 * adds a message, while `knowsEverybody` and `isupload` decide whether a stranger is let in or may
 * apply.
 */
import { demoAccount } from '../../world/people'
import { demoUnit } from '../../world/units'

demoAccount({
  id: 'family-7',
  phone: '13800138006',
  name: '赵春梅',
  idcard: '110105197004120029',
  about: '已用身份证实名，还没有关联单位',
})
// Links like the account above, although its number has another form: open only asks whether there
// is one.
demoAccount({
  id: 'family-8',
  phone: '13800138007',
  name: '黄嘉欣',
  idcard: 'H12345678',
  about: '已用港澳通行证实名，还没有关联单位',
})

// With 青山 (open) and 东岭 (not open), there is one unit for each answer to a link.
const inBeijing = { mapid: '110000', phone: '010-88886666', type: 'JIANYU' } as const

demoUnit({
  ...inBeijing,
  syoufk: 'jy-yanshan',
  name: '燕山监狱',
  answer: '关联成功，可以预约',
  address: '北京市房山区燕山路12号',
  latitude: 39.7353,
  longitude: 115.9694,
  isopen: 'W',
})

demoUnit({
  ...inBeijing,
  syoufk: 'jy-yongan',
  name: '永安监狱',
  answer: '关联成功，另有说明，可以预约',
  address: '北京市大兴区永安路5号',
  latitude: 39.7268,
  longitude: 116.3415,
  remark: {
    code: 1003,
    refundRemark: '该单位已更换通话系统，您在原系统的余额将在7个工作日内退回。',
    isAppoint: 'Y',
  },
})

// The type has to stand after the spread, where it replaces the one shared by the other units. The
// remark differs from the one before in `isAppoint`, which is N here.
demoUnit({
  ...inBeijing,
  syoufk: 'jd-xinsheng',
  name: '新生强制隔离戒毒所',
  answer: '关联成功，另有说明，暂不能预约',
  type: 'JIEDUSUO',
  address: '北京市通州区新生路20号',
  latitude: 39.9025,
  longitude: 116.6564,
  remark: {
    code: 1004,
    refundRemark: '您在原系统的余额请联系客服办理退款，办妥后即可预约。',
    isAppoint: 'N',
  },
})

// As this unit does not know everybody, open answers "stranger" to an account with no inmate here,
// and the reply carries code 203.
demoUnit({
  ...inBeijing,
  syoufk: 'jy-xishan',
  name: '西山监狱',
  answer: '不认识家属，请提交材料',
  address: '北京市门头沟区西山路9号',
  latitude: 39.9404,
  longitude: 116.1017,
  isopen: 'N',
  knowsEverybody: false,
  familyCheckWay: 'KIN_POLICE',
  phoneRealname: 'Y',
})

// With `isupload` set to N, apply in review.ts refuses an application as well, so a stranger can
// get in neither way.
demoUnit({
  ...inBeijing,
  syoufk: 'jy-yunfeng',
  name: '云峰监狱',
  answer: '不认识家属，也不收材料',
  address: '北京市密云区云峰路3号',
  latitude: 40.3769,
  longitude: 116.8432,
  isopen: 'N',
  knowsEverybody: false,
  isupload: 'N',
})
