/*
 * Answers the app's requests about units: which ones fit a search, and how a single one is set up.
 * The search requests each turn their own parameter names into one common wish, which a shared
 * filter applies to the list of units before adding distances and sorting. The others look a unit
 * up by id, which refuses an unknown one, and pick fields from it.
 */
import { type Data, needs, ok, okByCode, operations } from '../server/operations'
import { isopenFor } from './applications'
import { unitsOf } from './links'
import { accountByPhone } from './people'
import { type Unit, unit, unitCode, unitServer, units } from './units'

/** Kilometres, precise enough for a list; nothing for somebody who does not tell where they are. */
export function distance(from: Data, to: Pick<Unit, 'latitude' | 'longitude'>) {
  if (!from.latitude) return ''
  const north = (Number(from.latitude) - to.latitude) * 111.2
  // A degree of longitude shrinks towards the poles: at latitude 60 the cosine is 0.5, so it
  // counts 55.6 km instead of 111.2.
  const east = (Number(from.longitude) - to.longitude) * 111.2 * Math.cos((to.latitude * Math.PI) / 180)
  // Rounds to tenths, so 5.56 becomes 5.6; a coordinate that is not a number ends as 0 instead of
  // NaN.
  return Math.round(Math.hypot(north, east) * 10) / 10 || 0
}

/**
 * Whatever is left out or empty does not narrow the search; what is given must all hold together.
 */
interface Wish {
  mapId?: string
  /** A part of the name. */
  text?: string
  types?: string[]
  /** It offers one of these. */
  services?: string[]
}

/** The units that fit a wish, the nearest first, as the pickers show them. */
function near(position: Data, { mapId, text, types, services = [] }: Wish) {
  // Sorting works on the newly mapped rows, so the stored units keep their order. Without a
  // position every distance is '', which counts as 0, and the rows stay in stored order.
  return units
    .filter(
      (one) =>
        (!mapId || one.mapid === mapId) &&
        (!text || one.name.includes(text)) &&
        (!types?.length || types.includes(one.type)) &&
        (!services.length || services.some((service) => one.services.includes(service))),
    )
    .map((one) => ({
      syoufk: one.syoufk,
      name: one.name,
      syouname: one.name,
      address: one.address,
      phone: one.phone,
      reminder: one.reminder,
      phoneRealname: one.phoneRealname,
      distance: distance(position, one),
    }))
    .sort((a, b) => Number(a.distance) - Number(b.distance))
}

export default operations({
  reqSyouGetdistancelist: needs('mapId= latitude longitude careSyouName syouName=', ({ data }) => {
    // "ALL" and a missing type both become an empty list, which lets units of every type through.
    const types = data.type && data.type !== 'ALL' ? [data.type] : []
    return ok({ data: near(data, { mapId: data.mapId, text: data.syouName, types }) })
  }),

  reqAiphoneQuerysyouinset: needs('mapId=|filter= latitude longitude type=|menutypes syouTypes', ({ data }) =>
    ok(
      near(data, {
        mapId: data.mapId,
        text: data.filter,
        types: data.syouTypes,
        services: data.menutypes ?? (data.type ? [data.type] : []),
      }),
    ),
  ),

  selSyoufk: needs('menuTypes syouTypes filter=', ({ data, server }) => {
    const wish = { mapId: data.mapId, text: data.filter, types: data.syouTypes, services: data.menuTypes }
    const rows = near(data, wish).map((row) => {
      // The row holds only what pickers show, so the unit is fetched again for its server;
      // "families" and "nobody" give an empty address.
      const one = unit(row.syoufk)
      const url = one.remoteMeetings === 'everybody' ? unitServer(server, one) : ''
      return { ...row, syouid: one.syoufk, code: unitCode(one), url }
    })
    return okByCode({ data: rows })
  }),

  aiphoneQuerySyou: needs('mapid|filter= latitude longitude type|menutypes syoutype', ({ data }) => {
    // A province of "%" stands for all of them, and a single service is wrapped into a list.
    const wish = {
      mapId: data.mapid === '%' ? '' : data.mapid,
      text: data.filter,
      types: [data.syoutype],
      services: data.menutypes ?? [data.type],
    }
    return ok({ rows: near(data, wish).map((row) => ({ ...row, syouid: row.syoufk })) })
  }),

  reqAiphoneChecktmsyoustatus: needs('syoufk phone', ({ data }) => {
    // Only `isopen` in the reply depends on the account behind the phone number; the other open
    // flags repeat the unit's own state.
    const { isopen, isupload, familyCheckWay } = unit(data.syoufk)
    return ok({
      isopen: isopenFor(accountByPhone(String(data.phone)), data.syoufk),
      isupload,
      islocal: isopen,
      unrelatedIsopen: isopen,
      arraignIsopen: isopen,
      courtIsopen: isopen,
      familyCheckWay,
      relationTip: '直系亲属请选择“亲属”，其他人员请选择“非亲属”。',
    })
  }),

  getSyouSet: needs('syoufk menuTypes', ({ data }) => {
    const { payMode, depositAmount, depositRefundType, depositDrawTime } = unit(data.syoufk)
    return ok({ payMode, depositAmount, depositRefundType, depositDrawTime })
  }),

  reqAiphoneGetverifysyoubyphone: needs('phone', ({ caller }) =>
    ok(
      unitsOf(caller).map(({ syoufk, name, payMode, depositAmount }) => ({
        syoufk,
        syouname: name,
        payMode,
        depositAmount,
      })),
    ),
  ),

  reqMeetingGettmsyou: needs('syoufk type', ({ data, server }) => {
    const asked = unit(data.syoufk)
    // Here "families" still gets the address, unlike in `selSyoufk`.
    if (data.type === 'ycService' && asked.remoteMeetings === 'nobody') return ok([])
    return ok([{ url: unitServer(server, asked), syouname: asked.name }])
  }),
})
