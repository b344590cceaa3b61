/*
 * Takes in a family's applications to be registered at a unit, lists them for the sender and
 * prepares both outcomes of their review. apply checks the request, stores it as waiting and hands
 * review one function for approval and one for refusal. Both change the stored row itself, so the
 * sender's next request shows the result. Approval also makes the sender a relative of the inmate,
 * if it is not one yet, and links the account to the unit.
 */
import type { FamilyVerifyRecord, FamilyVerifyRow } from '../../../src/core/server/records'
import { now, review } from '../../server/clock'
import { type Call, needs, ok, okByCode, operations, page, refuse } from '../../server/operations'
import { applications } from '../../world/applications'
import { link } from '../../world/links'
import { type Account, addRelative, familyOf, inmateCalled, inmates } from '../../world/people'
import { unit, welcome } from '../../world/units'

/**
 * Goes by the caller's id, not by the `creuser` in the request. Without a `syoutype` the
 * applications to all types of unit are given.
 */
const sentBy = ({ data, caller }: Call) =>
  applications.filter(
    ({ creuser, syoutype }) => creuser === caller.id && (!data.syoutype || syoutype === data.syoutype),
  )

/** One application may name an inmate by the unit's number, and another by the identity card. */
const inmateKey = ({ syoufk, perinfoidcard: number }: FamilyVerifyRecord) =>
  inmates.find((one) => one.syoufk === syoufk && one.idcard === number)?.code ?? number

/**
 * The relative's name is not compared: an approval for the same sender, unit and inmate stops a
 * further application for another person too. inmateKey lets a match be found even where one names
 * the inmate by number and the other by identity card.
 */
const isApprovedAlready = (sent: FamilyVerifyRecord) =>
  applications.some(
    (one) =>
      one.result === 'Y' &&
      one.creuser === sent.creuser &&
      one.syoufk === sent.syoufk &&
      inmateKey(one) === inmateKey(sent),
  )

function approve(application: FamilyVerifyRow, account: Account) {
  const { syoufk, perinfoname, perinfoidcard, relation, name, idcard, phone } = application
  application.result = 'Y'
  const inmate = inmateCalled(syoufk, perinfoname, perinfoidcard)
  // An account may already belong to the inmate, for instance through bind.ts, and must not be
  // listed twice.
  if (!familyOf(inmate).some((one) => one.account === account.id))
    addRelative(inmate, relation, { id: account.id, name, idcard, phone })
  link(account, syoufk)
}

/** The same application sent twice is stored twice: it is the app that has to take care. */
function apply({ data, caller }: Call) {
  const sent = data as FamilyVerifyRecord
  const asked = unit(sent.syoufk)
  if (sent.creuser !== caller.id) return refuse('无权为其他账号提交申请')
  if (asked.isupload !== 'Y') return refuse(`${asked.name}尚未开通身份认证资料上传服务`)
  if (isApprovedAlready(sent)) return refuse('已通过，请勿重复提交申请')
  // What was sent is spread first, so that the id, state, time and unit set here win over fields
  // of the same name in the request.
  const application: FamilyVerifyRow = {
    ...sent,
    id: `application-${applications.length + 1}`,
    result: 'W',
    cretime: now().getTime(),
    syoutype: asked.type,
    syouname: asked.name,
  }
  // Stored at the front, as the list runs from the newest. The functions below hold this same
  // object; with a copy in the list, the sender would see it waiting for ever.
  applications.unshift(application)
  review({
    title: `${sent.name}在${asked.name}的身份登记`,
    approve: () => approve(application, caller),
    refuse: () =>
      Object.assign(application, { result: 'N', checkreason: '证明材料不清晰，请重新拍摄后再提交' }),
    // False as soon as either outcome has been set.
    waits: () => application.result === 'W',
  })
  // The reply comes at once and does not tell how the review ends.
  return welcome(asked)
}

export default operations({
  reqAiphoneAddfamilyverify: needs(
    'syoufk syoufkname creuser name idcard phone relation area= address= perinfoname perinfoidcard perinfotype datatype idcardhead idcardtail datainfo=',
    apply,
  ),

  reqAihoneMyfamilyverifylist: needs('creuser', (call) => ok(page(sentBy(call), call.data.params ?? {}))),

  /** The older service says the same in `rows`. */
  famliyVerifyList: needs('creuser syoutype params.pageNo params.pageSize', (call) =>
    okByCode({ rows: sentBy(call) }),
  ),

  reqAiphoneMyfamilyverifydetail: needs('famverifyfk', (call) => {
    // Looks only among the caller's own, so the id of another account's application is answered
    // like an unknown one.
    const found = sentBy(call).find(({ id }) => id === call.data.famverifyfk)
    return found ? ok(found.datainfo.map(({ photo }) => ({ photo }))) : refuse('未查询到该申请')
  }),
})
