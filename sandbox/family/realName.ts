/*
 * Answers the app's questions about identity: whether an account is verified, whether two face
 * photos match, and whether a name, number and photo may be attached to it. Verification writes to
 * the caller's account itself, while the used changes and the accounts still unverified are kept
 * in sandbox state. The panel actions at the end offer an unused number or arm a refusal that the
 * next matching request consumes.
 */
import { needs, ok, okByCode, operations, refuse } from '../server/operations'
import { panelAction } from '../server/panelAction'
import { state } from '../server/state'
import { familyRecord } from '../world/familyRecord'
import { fileAt } from '../world/files'
import { type Account, accounts, demoAccount } from '../world/people'

const faceChangesAllowed = 3

/** Their identity numbers have come from elsewhere, and nobody has looked at their faces. */
const unverified = state<string[]>('unverified', () => ['family-12'])
const isVerified = ({ id, idcard }: Account) => Boolean(idcard) && !unverified.includes(id)

demoAccount({
  id: 'family-12',
  phone: '13800138015',
  idcard: '440106195907230022',
  about: '有身份证号，但没有做过实人认证',
})

/** How often an account has changed its face photo. */
const faceChanges = state<Record<string, number>>('faceChanges', () => ({ 'family-4': faceChangesAllowed }))
/**
 * An account without an entry has made no change and has three left; family-4 starts with none.
 */
const changesLeft = (id: string) => faceChangesAllowed - (faceChanges[id] ?? 0)

/** No face is really compared here: the panel says when the next one does not fit. */
const refusesNext = state('refusesNext', () => ({ comparison: false, verification: false }))

function refuseIfTold(what: keyof typeof refusesNext, message: string) {
  if (!refusesNext[what]) return
  // Cleared before the throw, so that one press of the panel refuses one request and the next goes
  // through.
  refusesNext[what] = false
  throw refuse(message)
}

/**
 * Ignores case because a number may end in X or x. An empty number would match an account that has
 * none, so callers must rule that out first.
 */
const ownerOf = (idcard: string) => accounts.find((one) => one.idcard.toUpperCase() === idcard.toUpperCase())

export default operations({
  reqAppRealNamehas: ({ caller }) => ok({ num: isVerified(caller) ? 1 : 0, resnum: changesLeft(caller.id) }),

  facePhotoOto: needs('imgUrlA imgUrlB', () => {
    refuseIfTold('comparison', '人脸与证件照片不一致，请重新拍摄')
    return okByCode('')
  }),

  /** For an account that is real-named, this is a change of its face photo. */
  reqAppRealNameverify: needs('name idcard= photo verifySource', ({ data, caller }) => {
    const name = String(data.name).trim()
    const idcard = String(data.idcard).trim().toUpperCase()
    if (!idcard) return refuse('证件号码不能为空')
    // A number that nobody holds passes, and so does the caller's own, which a change of photo
    // sends again.
    if ((ownerOf(idcard) ?? caller) !== caller) return refuse('该证件号码已被其他账号认证')
    const photo = fileAt(String(data.photo))?.base64
    if (!photo) return refuse('未找到人像照片，请重新拍摄')
    refuseIfTold('verification', '人脸与身份信息不匹配')
    // Has to be asked before the account is written below, or a first verification would count as
    // a change of photo.
    if (isVerified(caller)) {
      if (name !== caller.name || idcard !== caller.idcard) return refuse('身份信息与账号不一致')
      if (changesLeft(caller.id) <= 0) return refuse('您的更换次数已用完')
      // Counted after the last refusal, so a failed attempt costs nothing.
      faceChanges[caller.id] = (faceChanges[caller.id] ?? 0) + 1
    }
    Object.assign(caller, { name, idcard, photo })
    if (unverified.includes(caller.id)) unverified.splice(unverified.indexOf(caller.id), 1)
    return ok('')
  }),

  phonenumlogin: needs('phone', ({ data, caller, header }) =>
    okByCode(
      data.phone === caller.phone
        ? { status: '1', familyinfo: familyRecord(caller, header) }
        : { status: '0' },
    ),
  ),
})

/**
 * Expects 17 digits and weighs each by a power of two modulo 11. For serial 100 the sum is 215,
 * the remainder 6, and the digit at that place is 6.
 */
function withCheckDigit(digits: string) {
  const sum = [...digits].reduce((total, digit, at) => total + Number(digit) * (2 ** (17 - at) % 11), 0)
  return digits + '10X98765432'[sum % 11]
}

panelAction('可用的身份证号', () => {
  // Nothing is reserved: the same number comes back until an account holds it.
  for (let serial = 100; ; serial++) {
    const idcard = withCheckDigit(`11010519650618${serial}`)
    if (!ownerOf(idcard)) return idcard
  }
})

panelAction('拒绝下一次人证比对', () => {
  refusesNext.comparison = true
  return '下一次通行证与人脸的比对会被拒绝'
})

panelAction('拒绝下一次实名认证', () => {
  refusesNext.verification = true
  return '下一次实名认证或更换人像会被拒绝'
})
