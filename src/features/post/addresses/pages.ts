import { forFamilies } from '@/core/pages'

const form = () => import('./form/AddressFormPage.vue')

export default forFamilies({
  'pages/e_mailbox/address': () => import('./list/PickAddressPage.vue'),
  'pages/e_mailbox/address_manage': () => import('./list/ManageAddressesPage.vue'),
  'pages/e_mailbox/add_address': form,
  'pages/e_mailbox/modaddress': form,
})
