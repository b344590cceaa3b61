import { linkedInmates } from '../../world/links'
import type { Account } from '../../world/people'
import { unit } from '../../world/units'

/** The service, by the name that the unit pickers ask for. */
export const reception = 'jyzrx'

/** Every ward has these two. */
const wardens = { 'warden-1': '陈国强', 'warden-2': '刘文斌' }

/** Whom a family can talk to at a unit, each with the inmate about whom it will be. */
export const wardensFor = (account: Account, syoufk: string) =>
  unit(syoufk).services.includes(reception)
    ? linkedInmates(account, syoufk).flatMap(({ code, name }) =>
        Object.entries(wardens).map(([jqzid, jqzname]) => ({
          jqzid,
          jqzname,
          pername: name,
          perinfoid: `perinfo-${code}`,
          percode: code,
        })),
      )
    : []
