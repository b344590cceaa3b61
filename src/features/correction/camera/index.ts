export type { Capture } from './capture'
