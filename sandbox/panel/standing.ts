import { ref } from 'vue'

interface DemoAccount {
  phone: string
  password: string
  name: string
  about: string
  /** What flows ask for; only of the account that is in front of the phone. */
  facts: string[]
}

export interface Standing {
  accounts: DemoAccount[]
  /** What each answers to a link. */
  units: { name: string; province: string; answer: string }[]
  pages: { title: string; links: Record<string, string> }[]
  sms: { phone: string; code: string }[]
  waiting: { id: number; title: string; due: string; choices: string[] }[]
  actions: string[]
  weather: { now: string; next: string }
  kinds: Record<string, string>
}

const server = '/server/panel/'

/** What the stand-in server has to tell. */
export const standing = ref<Standing>()
/** What the last button has answered. */
export const message = ref('')

async function look() {
  if (document.hidden) return
  const reply = await fetch(`${server}state`).catch(() => undefined)
  standing.value = reply?.ok ? await reply.json() : undefined
}

export function followServer() {
  void look()
  setInterval(look, 2000)
}

export async function control(path: string, query: Record<string, string | number> = {}) {
  const reply = await fetch(`${server}${path}?${new URLSearchParams(query as Record<string, string>)}`, {
    method: 'POST',
  })
  const answer = await reply.json()
  message.value = answer.message ?? ''
  await look()
  return answer
}

/** A new world on the server, and an app that was never opened. */
export async function startAfresh() {
  await control('reset')
  localStorage.clear()
  sessionStorage.clear()
  location.assign('/')
}
