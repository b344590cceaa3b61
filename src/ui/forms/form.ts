import { computed, reactive, ref } from 'vue'
import { isPassword, isPhoneNumber } from '@/core/format'
import { showToast, whileLoading } from '@/core/notices'
import { tellFailure, verificationCode } from '@/core/server'
import { type PhonePrefix, phoneToSend } from '../fields/phonePrefix'

export type Problem = readonly [isWrong: boolean, text: string]

/** Tells the first thing that is wrong and answers whether there is one. */
export function complain(...problems: Problem[]) {
  const first = problems.find(([isWrong]) => isWrong)
  if (first) showToast(first[1])
  return Boolean(first)
}

/** Waits for a check on the server. When that names an obstacle, or fails, people are told. */
export async function passes(check: () => Promise<string | undefined>, otherwise?: string) {
  try {
    const obstacle = await whileLoading(check)
    if (obstacle) showToast(obstacle)
    return !obstacle
  } catch (failure) {
    tellFailure(failure, otherwise)
    return false
  }
}

/** Says so when it is not. A check that gets no answer does not call the code wrong. */
export const isSmsCodeRight = (sent: Parameters<typeof verificationCode>[0]) =>
  passes(async () => ((await verificationCode(sent)) ? undefined : '验证码有误，请重新输入'))

export interface TypedPhone {
  typed: string
  prefix: PhonePrefix
}

/** The phone row of a form: what was typed, and the number as the server knows it. */
export function usePhone() {
  const typed = ref('')
  const prefix = ref<PhonePrefix>('+86')
  return reactive({
    typed,
    prefix,
    number: computed(() => phoneToSend(typed.value, prefix.value)),
    isValid: computed(() => isPhoneNumber(typed.value, prefix.value)),
  })
}

export const phoneProblems = ({ typed, isValid }: ReturnType<typeof usePhone>): Problem[] => [
  [!typed, '请输入手机号码'],
  [!isValid, '手机号码格式不正确'],
]

export const codeProblem = (code: string): Problem => [!code, '请输入验证码']

export const newPasswordProblems = (password: string, emptyText: string): Problem[] => [
  [!password, emptyText],
  [!isPassword(password), '密码必须是8-20位字母数字或特殊字符且至少两种'],
]

/** Asks for a code, which the server may refuse with a text, and tells what came of it. It can be given up. */
export async function tellSent(send: () => Promise<string | undefined>, sent: string, otherwise?: string) {
  try {
    const refusal = await whileLoading(send)
    showToast(refusal ?? sent)
    return refusal === undefined
  } catch (failure) {
    tellFailure(failure, otherwise)
    return false
  }
}
