import { openPage } from '@/core/pages'
import { api, type Failure, tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { signOut } from '@/features/account'
import { questions } from '../questions/questions'
import type { Ask } from '../questions/useQuestions'

const agreedBefore = 601

/** An earlier answer may have been carried out although its reply was lost. */
export const acceptAgreement = (type: 'aiphone' | 'yconline') =>
  api.common.tick_agreement(type).catch((failure: Failure) => {
    if (failure.code !== agreedBefore) throw failure
  })

/** Without this agreement nobody is called, so whoever refuses it is signed out. */
export async function askAgreement(ask: Ask) {
  const hasAgreed = await ask(questions.agreement)
  if (!hasAgreed) {
    signOut()
    return openPage('pages/login/login')
  }
  const { id } = store.familyinfo
  try {
    await acceptAgreement('aiphone')
  } catch (failure) {
    return tellFailure(failure, '勾选协议失败')
  }
  if (id !== store.familyinfo.id) return
  store.sx_xy = false
  store.familyinfo.phoneAgree = 'Y'
}
