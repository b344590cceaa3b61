import { onMounted, onUnmounted, ref } from 'vue'

interface Standing {
  accounts: { phone: string; password: string; about: string }[]
  sms: { phone: string; code: string }[]
  waiting: { id: number; title: string; due: string; choices: string[] }[]
  actions: string[]
  weather: { now: string; next: string }
  kinds: Record<string, string>
}

const server = '/server/panel/'

/** What the stand-in server has to tell, looked at every two seconds, and its controls. */
export function usePanel() {
  const standing = ref<Standing>()
  const message = ref('')
  let timer: ReturnType<typeof setInterval>

  async function look() {
    if (document.hidden) return
    const reply = await fetch(`${server}state`).catch(() => undefined)
    standing.value = reply?.ok ? await reply.json() : undefined
  }

  async function control(path: string, query: Record<string, string | number> = {}) {
    const reply = await fetch(`${server}${path}?${new URLSearchParams(query as Record<string, string>)}`, {
      method: 'POST',
    })
    const answer = await reply.json()
    message.value = answer.message ?? ''
    await look()
    return answer
  }

  /** A new world on the server, and an app that was never opened. */
  async function startAfresh() {
    await control('reset')
    localStorage.clear()
    sessionStorage.clear()
    location.assign('/')
  }

  onMounted(() => {
    look()
    timer = setInterval(look, 2000)
  })
  onUnmounted(() => clearInterval(timer))

  return { standing, message, control, startAfresh }
}
