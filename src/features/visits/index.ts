export { isWorthPaying } from './depositWindow'
