import type { Route } from '@/core/pages'

interface FirstStep {
  button: string
  route: Route
}

/** What a new family does before it can call or visit, in this order. */
export const firstSteps = {
  realName: { button: '实人认证', route: 'pages/first_used/new_real_name' },
  link: { button: '前往开通', route: 'pages/first_used/new_about_relation' },
} satisfies Record<string, FirstStep>
