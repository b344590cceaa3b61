import { createPinia, defineStore } from 'pinia'
import { watch } from 'vue'
import { cart } from './cart'
import { type FieldName, fieldNames, fields, type StoreFields } from './fields'
import { copy, isInitial, restore } from './kept'
import { keepOpenly, sealed } from './sealed'

export type { FieldName, StoreFields } from './fields'
export { globalData } from './globalData'
export type * from './records'
export { keepOpenly, sealed }

const useStore = defineStore('tamsel', {
  state: restore,
  actions: {
    setState<N extends FieldName>({ type, item }: { type: N; item: StoreFields[N] }) {
      Object.assign(this.$state, { [type]: item })
    },

    /** Sign-out. */
    resetState({ isByOtherPhone = false } = {}) {
      for (const name of fieldNames) {
        const { signedOut, isPersonal } = fields[name]
        if (signedOut === undefined || (isPersonal && isByOtherPhone)) continue
        Object.assign(this.$state, { [name]: copy(signedOut) })
      }
    },

    directone(isDue: boolean) {
      this.direct = isDue
    },
    changeWeatherData(days: StoreFields['weatherData']) {
      this.weatherData = days
    },
    changeReduce(reductions: StoreFields['reduceDayObject']) {
      this.reduceDayObject = reductions
    },
    saveEditCountDownData(day: StoreFields['editCountDownData']) {
      this.editCountDownData = day
    },
    saveCalendarHavaData(days: StoreFields['calendarHavaData']) {
      this.calendarHavaData = days
    },
    setCalendarHeight(height: number) {
      this.calendarHeight = height
    },
    setSiginList(activity: StoreFields['siginList']) {
      this.siginList = activity
    },

    /** "letter" keeps the letter's unit, recipient and sender, for the next one to the same person. */
    clear_remarks_history(part?: 'letter') {
      if (part === 'letter') this.remarks_history.content = ''
      else this.remarks_history = {}
    },

    ...cart,
  },
})

export const pinia = createPinia()

/** The one owner of everything that outlives a page or a run of the app; its fields are written directly. */
export const store = useStore(pinia)

// At once, so that nobody sees the letters, drafts and choices of another account. Their owner finds them again.
watch(
  () => store.familyinfo.id,
  (id) => {
    if (!id || id === store.lastFamilyId) return
    if (store.lastFamilyId) {
      for (const name of fieldNames.filter((one) => fields[one].isPersonal)) {
        const key = `store.${name}`
        const left = store[name]
        const own = keptForFamily(key)
        const found = own.read() ?? copy(fields[name].initial)
        own.remove()
        // A full phone has no room for a letter that lies in two places. A field that changes is written anew by itself.
        if (found !== left) localStorage.removeItem(key)
        keptForFamily<unknown>(key, store.lastFamilyId).write(isInitial(name, left) ? undefined : left)
        Object.assign(store.$state, { [name]: found })
      }
    }
    store.lastFamilyId = id
  },
  { flush: 'sync', immediate: true },
)

/**
 * One value of the family that is signed in now, kept through restarts and sign-outs and read anew each time, so that
 * other windows see it too. Families may share a phone: `isOwn` tells whether it is still that family's turn.
 */
export function keptForFamily<Value>(
  name: string,
  family = store.familyinfo.id,
  kept = sealed(localStorage),
) {
  const key = `${name}-${family}`
  return {
    read: () => kept.get<Value>(key),
    write: (value: Value | undefined) => (value === undefined ? kept.remove(key) : kept.set(key, value)),
    remove: () => kept.remove(key),
    isOwn: () => family === store.familyinfo.id,
  }
}

/** The same for what people write: on a full phone its older text is there after a restart. */
export const draftForFamily = <Value>(name: string) =>
  keptForFamily<Value>(name, undefined, sealed(localStorage, 'drafts'))
