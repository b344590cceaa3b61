import type { Reminder } from '@/features/money/wallet'
import type { Question } from '../../questions/useQuestions'
import MoneyQuestion from './MoneyQuestion.vue'

export const moneyQuestion = (reminder?: Reminder): Question | undefined =>
  reminder && { rank: 'money', view: MoneyQuestion, props: { reminder } }
