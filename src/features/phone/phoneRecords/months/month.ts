import { serverMonth } from '@/core/server'

/** The years that the wheels offer. */
export const years = () => ({ firstYear: 1990, lastYear: Number(serverMonth().slice(0, 4)) })

/** The month that a query names, else this one. It becomes part of an address, so nothing else gets through. */
export const monthOf = (riqi = '') => (/^\d{4}-(0[1-9]|1[0-2])$/.test(riqi) ? riqi : serverMonth())
