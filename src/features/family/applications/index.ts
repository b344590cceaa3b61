export { type SentApplication, sentApplications } from './sentApplications'
export { useApplying } from './useApplying'
export { listState } from './words'
