export * from './action'
export * from './latest'
export * from './pagedList'
export * from './timers'
