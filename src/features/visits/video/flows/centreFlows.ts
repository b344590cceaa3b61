import { endpointTable, type Failure, http, isRefusal, type Rows, rowsOf } from '@/core/server'
import { store } from '@/core/store'
import { centresWithPhone } from '@/features/family/units'
import { readTable } from '@/features/visits/booking'
import { type Centre, centres } from '../centres'
import { kinds } from '../records/kinds'
import type { InmateRow, VisitFlow } from './flow'
import { prison, slotWish } from './prison'

/** What rehabilitation and detention centres have in common: no debts are asked about, and six may come. */
const inCentre = ({ person, folder, unitType, rulesType }: Centre) =>
  ({
    person,
    steps: ['选择单位', `选择${person}`, '选择家属', '选择时间'],
    pages: {
      unit: `${folder}/select_unit`,
      inmate: `${folder}/select_criminal`,
      family: `${folder}/select_peo`,
      time: `${folder}/select_time`,
    },
    rules: { bar: '视讯探视须知', type: rulesType, isStrict: false },
    findUnits: (wish) => centresWithPhone(unitType, wish),
    putsCallerFirst: false,
    locksCaller: false,
    mostFamily: 6,
    noFamily: '请选择家属',
    confirmation: { family: '会见家属', refused: '网络连接失败,请稍后重试' },
    resultOf: () => [`${folder}/success`],
  }) satisfies Partial<VisitFlow>

/** On the prisons' services. */
export const rehabilitation: VisitFlow = {
  ...inCentre(centres.rehabilitation),
  unitList: { emptiesList: true },
  calendar: { countsPlaces: false, choosesByMonth: true },
  afterRefusal: { closesSheet: false, reloadsSlots: true },
  findInmates: prison.findInmates,
  findSlots: prison.findSlots,
  records: kinds.rehabilitation,
}

/** What the older services say of a refusal is not meant for families. */
const unexplained = (failure: Failure) =>
  Promise.reject(isRefusal(failure) ? { ...failure, message: undefined } : failure)

const askForms = <Row>(endpoint: string, wish: object) =>
  http<Partial<Rows<Row>> | null>(endpoint, { json: wish })

/** On the older form services. */
export const detention: VisitFlow = {
  ...inCentre(centres.detention),
  unitList: { emptiesList: true, failure: '网络连接失败，请稍后重试' },
  calendar: { countsPlaces: false, choosesByMonth: false },
  afterRefusal: { closesSheet: false, reloadsSlots: false },

  async findInmates(syoufk) {
    const wish = { syoufk, phone: store.familyphone, creuser: store.familyinfo.id }
    const { result } = await askForms<InmateRow>(endpointTable.selectFamilyinfo, wish).catch(unexplained)
    return rowsOf(result?.rows)
  },

  async findSlots(party) {
    const { status, result } = await askForms<string[]>(endpointTable.selectTimeRPC, slotWish(party))
    if (status !== 1) throw { status } satisfies Failure
    return readTable(result?.rows)
  },

  records: kinds.detention,
}
