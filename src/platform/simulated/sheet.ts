import './sheet.css'

interface Sheet<Answer> {
  title: string
  text?: string
  /** Stands between the text and the buttons. */
  content?: HTMLElement
  buttons: Record<string, Answer | (() => Answer | Promise<Answer>)>
}

/** Plays a part of the phone that a browser does not have: shows a sheet and waits for a tap on a button. */
export function askInSheet<Answer>({ title, text, content, buttons }: Sheet<Answer>): Promise<Answer> {
  const sheet = element('div', 'simulated')
  const panel = sheet.appendChild(element('section'))
  panel.setAttribute('role', 'dialog')
  panel.setAttribute('aria-label', title)
  panel.append(element('small', '', '模拟手机 · 不属于本应用'), element('h2', '', title))
  if (text) panel.append(element('p', '', text))
  if (content) panel.append(content)
  column().append(sheet)

  return new Promise((resolve, reject) => {
    for (const [label, answer] of Object.entries(buttons)) {
      panel.appendChild(element('button', '', label)).onclick = () => {
        sheet.remove()
        const answered = typeof answer === 'function' ? (answer as () => Answer)() : answer
        Promise.resolve(answered).then(resolve, reject)
      }
    }
  })
}

export const column = () => document.getElementById('app') ?? document.body

export function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, className = '', text = '') {
  const made = document.createElement(tag)
  made.className = className
  made.textContent = text
  return made
}
