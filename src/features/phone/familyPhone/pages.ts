import { forEverybody, forFamilies } from '@/core/pages'
import { inCentres, type PhoneFolder } from './folders'

const account = (folder: PhoneFolder) => ({
  screen: () => import('./account/PhoneAccountPage.vue'),
  props: { folder },
})
const opening = (folder: PhoneFolder) => ({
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
  }),
  ...forEverybody({
    'pages/drugPackage/drug_visit/selectPrion': centres('JIEDUSUO'),
    'pages/detention/visit/selectPrion': centres('KANSOUSUO'),
  }),
}
