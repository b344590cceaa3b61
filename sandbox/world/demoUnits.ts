/*
 * Registers the units that the demo family and the tests refer to by syoufk. It works by being
 * imported, and demoFamily imports it first, so the units are there before its account is set up.
 * A changed id or pay mode also changes what those tests expect.
 */
import { demoUnit } from './units'

// One unit of every kind and pay mode. A feature that needs a special one brings it along.

demoUnit({
  syoufk: 'jy-qingshan',
  name: '青山监狱',
  type: 'JIANYU',
  address: '广东省广州市白云区青山路8号',
  latitude: 23.2312,
  longitude: 113.2744,
  reminder: '<p>每月可预约<b>五次</b>视讯电话，请在预约时间前十分钟保持手机畅通。</p>',
  callerJoins: true,
})

// Calls here are charged to the deposit purse, even below zero.
demoUnit({
  syoufk: 'jy-linjiang',
  name: '临江监狱',
  type: 'JIANYU',
  address: '广东省佛山市三水区临江大道66号',
  latitude: 23.1557,
  longitude: 112.8967,
  payMode: 'deposit',
  depositAmount: 20,
})

// No purse pays for calls here; each stays an unpaid bill until it is settled.
demoUnit({
  syoufk: 'jy-beihu',
  name: '北湖监狱',
  type: 'JIANYU',
  mapid: '330000',
  address: '浙江省杭州市余杭区北湖街18号',
  latitude: 30.3915,
  longitude: 119.9604,
  payMode: 'postPayment',
})

// Closed to a family unless it has an application here with result Y or W.
demoUnit({
  syoufk: 'jy-dongling',
  name: '东岭监狱',
  type: 'JIANYU',
  address: '广东省惠州市惠城区东岭路2号',
  latitude: 23.1115,
  longitude: 114.4161,
  isopen: 'N',
})

demoUnit({
  syoufk: 'jd-chunhui',
  name: '春晖强制隔离戒毒所',
  type: 'JIEDUSUO',
  address: '广东省广州市花都区春晖路31号',
  latitude: 23.4037,
  longitude: 113.2203,
})

demoUnit({
  syoufk: 'ks-chengdong',
  name: '城东看守所',
  type: 'KANSOUSUO',
  address: '广东省广州市天河区城东路120号',
  latitude: 23.1649,
  longitude: 113.4012,
})

demoUnit({
  syoufk: 'sf-hexi',
  name: '河西司法所',
  type: 'SIFASUO',
  address: '广东省广州市荔湾区河西街5号',
  latitude: 23.1254,
  longitude: 113.2427,
})
