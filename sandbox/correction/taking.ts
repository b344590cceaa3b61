/*
 * Answers the app's requests around a roll call: a number to read out, a face check, the
 * submission itself and news of the last one. The steps share the checks state: a photo that fails
 * check_face is remembered there, and auto_checkRoll turns it into a suspicion when that photo is
 * sent. Two panel buttons arm the next failure in the same state. A submitted call is entered as
 * waiting first and then handed to letDecide with whatever speaks against it.
 */
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import { fileAt } from '../world/files'
import { enter, lastOwn, letDecide, noPosition, type RollCall } from './book'
import { punctuality } from './hours'
import { officeOf } from './offices'

const checks = state('rollCallChecks', () => ({
  numbers: 0,
  /** Photos that show somebody else. */
  strangers: [] as string[],
  refusesFace: false,
  refusesRollCall: false,
}))

panelAction('社矫点名：下次人脸不匹配', () => {
  checks.refusesFace = true
  return '下一次人脸校验将不通过'
})
panelAction('社矫点名：下次提交被拒绝', () => {
  checks.refusesRollCall = true
  return '下一次提交点名将被拒绝'
})

const mismatch = '录像与人脸不匹配'

/** What the app shows on a page of its own. */
const turnDown = (message: string) => refuse(message, { status: 2 })

function news({ endTime, checkrollDay, isUnusual, recordExceptionVoList }: RollCall) {
  const when = `您${checkrollDay} ${endTime}的点名`
  if (isUnusual === 2) return `${when}已提交，等待司法所审核`
  if (isUnusual === 0) return `${when}正常`
  return `${when}异常：${recordExceptionVoList.map(({ unusual }) => unusual).join('；')}`
}

/**
 * The numbers stay within 1000 to 9999: the first call gives 1000 + 3847 = 4847, the second 8694,
 * and the third wraps to 3541.
 */
export default operations({
  /** Always another one, so that nobody reads out an older recording's. */
  autoRecord_namedCopy: ({ caller: _ }) => okByCode(String(1000 + ((++checks.numbers * 3847) % 9000))),

  check_face: needs('headPhotoUrl', ({ data, caller: _ }) => {
    const photo = String(data.headPhotoUrl)
    if (!fileAt(photo)) return refuse('未检测到人脸，请重新校验')
    if (!checks.refusesFace) return okByCode('', { message: '校验成功' })
    // Refuses once: the flag is cleared as it is used, so the next try with a stored photo passes.
    checks.refusesFace = false
    checks.strangers.push(photo)
    return refuse(mismatch)
  }),

  auto_checkRoll: needs(
    'lng= lat= videoPath speakContent= videoPhotoUrl location= province= city= area= reRollReason=',
    ({ data, caller }) => {
      const office = officeOf(caller)
      if (!office) return turnDown('您还没有关联司法所')
      const when = punctuality()
      if (when === 'early') return turnDown('未到点名时间')
      // Checked after office and time, so an attempt that is too early leaves the armed refusal
      // for the next one.
      if (checks.refusesRollCall) {
        checks.refusesRollCall = false
        return turnDown('录像不清晰，请在明亮处重新点名')
      }
      const rollCall = enter(caller, {
        syoufk: office.syoufk,
        isUnusual: 2,
        isReplenish: when === 'made up for' ? 1 : 0,
        location: data.location,
        sent: data,
      })
      const suspicions = [
        ...(data.lng && data.lat ? [] : [noPosition]),
        ...(checks.strangers.includes(data.videoPhotoUrl) ? [mismatch] : []),
        ...(when === 'late' ? ['超过规定时间点名'] : []),
      ]
      letDecide(caller, rollCall, suspicions)
      return ok('', { message: '点名已提交' })
    },
  ),

  get_newautoRecord: ({ caller }) => {
    const last = lastOwn(caller)
    return okByCode('', { message: last ? news(last) : '暂无点名记录' })
  },
})
