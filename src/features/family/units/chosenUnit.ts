import { storedChoice } from '@/core/pages'
import type { Row } from '@/core/store'
import type { ListedUnit } from './picker/search'

/** The row that a unit chooser hands back. */
export const chosenUnit = storedChoice<ListedUnit & Row>('selectSyoufk')
