import { forEverybody, forFamilies } from '@/core/pages'
import { inCentres } from './folders'
import type { ServiceFolder } from './services'

const account = (folder: ServiceFolder) => ({
  screen: () => import('./account/PhoneAccountPage.vue'),
  props: { folder },
})
const opening = (folder: ServiceFolder) => ({
  screen: () => import('./opening/OpenPhonePage.vue'),
  props: { folder },
})
const centres = (unitType: string) => ({
  screen: () => import('./opening/CentreChooserPage.vue'),
  props: { unitType },
})

export default {
  ...forFamilies({
    'pages/aiphone/open_aiphone': account('pages/aiphone'),
    ...inCentres('open_aiphone', account),
    'pages/aiphone/aiphone': opening('pages/aiphone'),
    ...inCentres('aiphone', opening),
    'pages/reception/videoPhone': account('pages/reception'),
    'pages/reception/aiphone': opening('pages/reception'),
  }),
  ...forEverybody({
    'pages/drugPackage/drug_visit/selectPrion': centres('JIEDUSUO'),
    'pages/detention/visit/selectPrion': centres('KANSOUSUO'),
  }),
}
