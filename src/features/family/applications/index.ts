export { useApplying } from './useApplying'
