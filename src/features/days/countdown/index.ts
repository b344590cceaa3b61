export { agreed, type CountDownDay, type Kind, kinds, loadDays } from './record'
