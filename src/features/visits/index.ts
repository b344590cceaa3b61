export { awaitsDeposit, depositSecondsLeft, timeLeftText } from './depositWindow'
export { callerFirst } from './family/callerFirst'
export * from './time/slotTable'
export { provinceList, startProvince } from './unit/provinces'
