import { familyOf, type Inmate, inmates } from '../../world/people'

/** Whose identity number the units have never entered. */
const withoutNumber = ['周婷', '李小雨']

/** Everybody whom a unit knows as an inmate's family. */
export const familyKnown = (inmate: Inmate) =>
  familyOf(inmate).map(({ id, name, relation, idcard, phone }) => ({
    id,
    name,
    relation,
    cardno: withoutNumber.includes(name) ? '' : idcard,
    phone,
  }))

export const inmateAt = (syoufk: string, code: string) =>
  inmates.find((one) => one.syoufk === syoufk && one.code === code)

/** The inmates at a unit who have a relative with this identity number, and how they are related. */
export const inmatesOf = (syoufk: string, cardno: string) =>
  inmates
    .filter((one) => one.syoufk === syoufk)
    .flatMap((inmate) => {
      const asking = familyOf(inmate).find(({ idcard }) => idcard === cardno)
      return asking ? [{ inmate, relation: asking.relation }] : []
    })
