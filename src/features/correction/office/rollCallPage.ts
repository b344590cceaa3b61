import { type Route, vouched } from '@/core/pages'
import type { LinkedOffice } from './linkedOffice'

export const rollCallPage: Route = 'pages/shejiao/location'

export const atOffice = ({ name, syoufk }: LinkedOffice) => vouched({ address: name, syoufk })
