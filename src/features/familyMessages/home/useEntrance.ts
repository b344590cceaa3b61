import { showToast, whileLoading } from '@/core/notices'
import { openPage, type Route, useGoOn } from '@/core/pages'
import { tellFailure } from '@/core/server'
import { store } from '@/core/store'
import { useAction } from '@/core/use'
import { isRealNamed } from '@/features/account'
import { ask } from '@/ui'
import { type DefaultUnit, knownUnit } from '../service'

interface Words {
  msg: string
  successLabel: string
}
/** Answers true for the main button. */
export type AskFor = (words: Words) => Promise<boolean>

interface Step extends Words {
  route: Route
}

/** What a family does before it can write, each with the page that it is done on. */
const requirements = {
  realName: {
    msg: '使用该服务需要进行实人认证，请点击开始认证进行认证操作',
    successLabel: '开始认证',
    route: 'pages/first_used/new_real_name',
  },
  unit: {
    msg: '未关联单位，是否立刻进行单位关联',
    successLabel: '前往关联',
    route: 'pages/familyMessage/remarks/components/unit-master/unit-add',
  },
} satisfies Record<string, Step>

/** The way into the service: for whoever is signed in, real-named and has linked a unit. Others are led to what is missing. */
export function useEntrance(askFor: AskFor = ask, findUnit = knownUnit) {
  const goOn = useGoOn()

  async function offer({ route, ...words }: Step) {
    if (await askFor(words)) await openPage(route)
  }

  return useAction(async (enter: (unit: DefaultUnit) => unknown) => {
    if (!store.familyinfo.phone) {
      await openPage('pages/login/login')
      return showToast('未登录，请前往登录')
    }
    if (!isRealNamed()) return offer(requirements.realName)
    try {
      const unit = await whileLoading(findUnit)
      await goOn(() => (unit.data ? enter(unit) : offer(requirements.unit)))
    } catch (failure) {
      tellFailure(failure, '网络连接错误')
    }
  }).run
}
