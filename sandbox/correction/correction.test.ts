/*
 * Checks linking to an office, and taking, deciding and looking up roll calls, by calling the
 * operations directly as one of two demo accounts. Time stands under the tests' control: advance
 * moves the clock, later delays a request, and decide settles what is waiting. Panel buttons set
 * the hours or a mishap beforehand. The bare imports are needed for the accounts they register.
 */
import { beforeEach, expect, test } from 'vitest'
import '../world/demoFamily'
import './demo'
import { advance, dayText, decide, later, now, timeText, waiting } from '../server/clock'
import type { Call, Data, Operations } from '../server/operations'
import { actions } from '../server/panelAction'
import { reset } from '../server/state'
import { keepDrawing } from '../world/files'
import { accountByPhone } from '../world/people'
import { answerRing, endRing, ring } from '../world/rings'
import { sendCode } from '../world/sms'
import unitServices from '../world/unitServices'
import history from './history'
import hours from './hours'
import linking from './linking'
import taking from './taking'

/**
 * Merged by name: if two modules had the same operation, the later one would be called.
 */
const all: Operations = { ...unitServices, ...linking, ...hours, ...taking, ...history }
const mother = () => accountByPhone('13800138000')!
const linked = () => accountByPhone('13800138014')!

/**
 * Some operations return a refusal and others throw it; catching makes both look the same to a
 * test. Any other error comes back as the result too, so a missing status may hide one.
 */
function ask(key: keyof Operations, data: Data = {}, caller = linked()) {
  try {
    return all[key]!({ data, caller, server: '/server/' } as Call) as Data
  } catch (refusal) {
    return refusal as Data
  }
}
/**
 * The label must be that of a registered button, otherwise the call itself fails.
 */
const press = (label: string) => actions.get(`社矫点名：${label}`)!({ account: linked(), server: '' })

const photo = '/server/files/face'
const capture = {
  lng: 113.24,
  lat: 23.12,
  location: '广东省广州市荔湾区河西街',
  videoPath: '/server/files/video',
  videoPhotoUrl: photo,
}
const submit = (own: Data = {}) => ask('auto_checkRoll', { ...capture, ...own })
const today = () => ask('get_user_bind_rule').result.mendCheckrollAutoRecord
/**
 * Asks for today alone, so the demo's past roll calls cannot be taken for the new one.
 */
const newest = () => ask('checkroll_record_detail', { cretime: dayText() }).result[0]

beforeEach(() => {
  reset()
  // Comes after the reset and under the name that photo ends with.
  keepDrawing('face', '<svg/>')
})

test('moves somebody from one office to the next, and nobody to one that does not know them', () => {
  const officesOf = () => ask('get_my_bind', {}, mother()).result.data
  // Sends a new code before each attempt, as linking takes one.
  const bind = (syoufk: string, smsCode = '123456') => {
    sendCode(mother().phone)
    return ask('user_bind_syou', { syoufk, smsCode }, mother()).status
  }
  const offices = ask('aiphoneQuerySyou', {
    mapid: '%',
    syoutype: 'SIFASUO',
    menutypes: ['checkRollService'],
  }).result.rows.map(({ syoufk }: Data) => syoufk)

  expect(officesOf()).toEqual([])
  expect(bind('sf-hexi', '000000')).toBe(0)
  // The offices are tried in turn, and each success moves her on. That sf-hexi succeeds also shows
  // that the wrong code before linked nothing, since linking to the present office again is
  // refused.
  expect(Object.fromEntries(offices.map((syoufk: string) => [syoufk, bind(syoufk)]))).toEqual({
    'sf-hexi': 1,
    'sf-qiaodong': 1,
    'sf-nanpu': 0,
    'sf-qingbo': 1,
  })
  // She is at sf-qingbo since the last success, so the same office is now refused.
  expect(bind('sf-qingbo')).toBe(0)
  expect(officesOf()).toEqual([{ name: '清波司法所', SYOU_FK: 'sf-qingbo' }])
})

// Each row holds the name, the buttons to press, what differs in the submission, what the decided
// record must contain and its reasons.
test.each<[string, string[], Data, Data, string[]]>([
  ['in time', [], {}, { isUnusual: 0, isReplenish: 0 }, []],
  ['made up for', ['补点名'], {}, { isUnusual: 0, isReplenish: 1 }, []],
  ['late', ['已超时'], {}, { isUnusual: 1, isReplenish: 0 }, ['超过规定时间点名']],
  ['without a position', [], { lng: '', lat: '' }, { isUnusual: 1 }, ['未获取到定位信息']],
  ['of another face', ['下次人脸不匹配'], {}, { isUnusual: 1 }, ['录像与人脸不匹配']],
])('a roll call %s is submitted until the office decides', (_, buttons, own, decided, reasons) => {
  buttons.forEach(press)
  ask('check_face', { headPhotoUrl: photo })
  expect(submit(own).status).toBe(1)
  // It is there at once, but isRecord stays 0 until the clock has passed its minute. isUnusual 2
  // means that the office has not decided.
  expect(today()).toEqual({ isRecord: 0, isUnusual: 2 })
  advance(1)
  expect(today()).toEqual({ isRecord: 1, isUnusual: 2 })
  // No choice is named, so the first one counts. letDecide puts 异常 first when there are
  // suspicions, and 正常 otherwise.
  decide(waiting().find(({ title }) => title === '周志远的点名')!.id)
  expect(newest()).toMatchObject(decided)
  expect(newest().recordExceptionVoList.map(({ unusual }: Data) => unusual)).toEqual(reasons)
})

test.each(['未到时间', '未到补点名时间', '下次提交被拒绝'])('turns a roll call down: %s', (button) => {
  press(button)
  expect(submit().status).toBe(2)
  // The demo's own roll calls end yesterday, so null shows that nothing was entered.
  expect(today()).toBeNull()
})

test('a roll call that comes through late keeps its minute, and counts for its day alone', () => {
  // Worked out before the clock moves: the request comes through one minute from now, and the
  // record must show that minute even when it is read after ten.
  const minute = timeText(new Date(now().getTime() + 60_000)).slice(11, 16)
  later(1, '迟到的请求', () => submit())
  advance(10)
  const { checkrollDay, endTime } = newest()
  expect(endTime).toBe(minute)
  // A day later it no longer counts as today's, but is still found under its own day.
  advance(24 * 60)
  expect(today()).toBeNull()
  expect(ask('checkroll_record_detail', { cretime: checkrollDay }).result).toHaveLength(1)
})

test('a roll call over the phone comes from the office, and is in the book but not the daily one', () => {
  // The ring's recordId becomes the id of the roll call. Only a ring that has ended is in the
  // book, so it is answered and ended first; without a place it counts as unusual.
  const { recordId, title } = ring(linked(), 'shejiao')!
  answerRing(recordId, '')
  endRing(recordId)
  expect(title).toBe('河西司法所')
  expect(ask('getHandRecord', { recordId }).result).toMatchObject({ isUnusual: 1, dataType: 'dial_plate' })
  // Only those with dataType "auto" count as the daily one.
  expect(today()).toBeNull()
})
