/** Steps of the start that have nothing to show yet: the start goes on past them. */
const goOn = () => {}

export const laterSteps = {
  showPromotions: goOn,
  showOfficialAccounts: goOn,
  checkUnpaidCall: goOn,
  remindOfBalance: goOn,
  showMarketing: goOn,
}
