/*
 * Lets the panel and browser tests read the simulated world and change it: its clock, weather,
 * pending decisions, payments and calls. Each route hands its input to the module that owns that
 * part and answers in JSON. Calls and added buttons act for the account that `remember` noted
 * last, so a request from the app has to come first.
 */
import { Hono } from 'hono'
import { takePayment } from '../world/orders'
import { type Account, accounts, demoAccounts, inmatesOf } from '../world/people'
import { provinceOf } from '../world/provinces'
import { answerRing, endRing, ring } from '../world/rings'
import { messages } from '../world/sms'
import { demoUnits, unit } from '../world/units'
import { advance, decide, stopClock, timeText, waiting } from './clock'
import { actions } from './panelAction'
import { pages } from './panelPages'
import { look, reset, state } from './state'
import { kinds, weather } from './weather'

/**
 * Only the id is kept, and as it is a `state`, a reset empties it: nobody is the last caller until
 * the app asks again.
 */
const last = state('caller', () => ({ id: '' }))

/** The panel acts for whoever asked last. */
export function remember(account: Account) {
  last.id = account.id
}

/** What the stand-in's own addresses begin with. */
const ownAddress = (asked: string) => `${new URL(asked).origin}/server/`

/** The stand-in's own controls, for the panel beside the phone and for browser tests. */
export const panel = new Hono()

// Any page in the same browser could otherwise read the accounts and press the buttons.
panel.use(async (c, next) => {
  const origin = c.req.header('Origin')
  const isOwn = !origin || origin.replace(/^https?:\/\//, '') === c.req.header('Host')
  return isOwn ? next() : c.json({ message: 'the panel only answers its own origin' }, 403)
})

// Only the last caller's entry has its `facts` filled; the others get an empty list.
panel.get('/state', (c) =>
  c.json({
    accounts: accounts
      .map((one) => ({
        phone: one.phone,
        password: one.password,
        name: one.name,
        about: demoAccounts.get(one.id) ?? '',
        facts: one.id === last.id ? factsOf(one) : [],
      }))
      .sort((a, b) => a.phone.localeCompare(b.phone)),
    units: demoUnits.entries().map(([syoufk, answer]) => {
      const { name, mapid } = unit(syoufk)
      return { name, province: provinceOf(mapid), answer }
    }),
    pages: pages.entries().map(([title, linksOf]) => ({ title, links: linksOf(ownAddress(c.req.url)) })),
    sms: messages.slice(0, 3).map(({ phone, code }) => ({ phone, code })),
    waiting: waiting().map(({ id, title, due, choices }) => ({
      id,
      title,
      due: timeText(new Date(due)),
      choices: Object.keys(choices),
    })),
    actions: actions.keys(),
    weather,
    kinds,
  }),
)

panel.get('/world/:name', (c) => c.json(look(c.req.param('name')) ?? null))

panel.post('/reset', (c) => {
  reset()
  return c.json({})
})

panel.post('/clock', (c) => {
  // Missing or unreadable minutes count as 0.
  advance(Number(c.req.query('minutes')) || 0)
  return c.json({ time: timeText() })
})

panel.post('/clock/stop', (c) => {
  stopClock()
  return c.json({ time: timeText() })
})

panel.post('/weather', (c) => {
  const { now, next, only } = c.req.query()
  const unknown = [now, next].find((kind) => kind && !(kind in kinds))
  if (unknown) return c.json({ message: `no such weather: ${unknown}` }, 400)
  // An empty `now` changes nothing, whereas an empty `next` is stored and so clears it. `only` is
  // written together with `next` and falls back to empty, so an old restriction never outlives the
  // `next` it came with.
  Object.assign(weather, now && { now }, next !== undefined && { next, only: only ?? '' })
  return c.json(weather)
})

panel.post('/decide', (c) => {
  const { id, choice } = c.req.query()
  // Without a choice the first one is taken. `done` is false if the id is gone or its matter no
  // longer waits.
  return c.json({ done: decide(Number(id), choice) })
})

panel.post('/paid', async (c) => {
  const { by, order, isLate } = await c.req.json()
  return c.json({ refusal: takePayment(by, order, isLate) })
})

const lastCaller = () => accounts.find(({ id }) => id === last.id)

panel.post('/call/ring', (c) => {
  const account = lastCaller()
  const call = account && ring(account, c.req.query('type') ?? '')
  return c.json(call ? { call } : { message: '请先用已关联单位的账号登录' })
})

panel.post('/call/answered', async (c) => {
  const { recordId, longitude, latitude } = await c.req.json()
  // Both coordinates are needed, otherwise the place is an empty text: 116.4 and 39.9 give
  // "东经116.4，北纬39.9".
  answerRing(recordId, longitude && latitude ? `东经${longitude}，北纬${latitude}` : '')
  return c.json({})
})

panel.post('/call/ended', async (c) => {
  endRing((await c.req.json()).recordId)
  return c.json({})
})

panel.post('/act', (c) => {
  const act = actions.get(c.req.query('label') ?? '')
  const said = act?.({ account: lastCaller(), server: ownAddress(c.req.url) })
  // The act is not awaited, so only a text returned directly is shown. An unknown label gives 404.
  return c.json({ message: typeof said === 'string' ? said : '' }, act ? 200 : 404)
})

/** What its flows ask for. */
const factsOf = (account: Account) => [
  ...(account.idcard ? [`证件号 ${account.idcard}`] : []),
  ...inmatesOf(account).map(({ name, code, syoufk }) => `亲人 ${name}，编号 ${code}，${unit(syoufk).name}`),
]
