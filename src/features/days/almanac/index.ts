export { entriesOf } from './assistant/dayEntries'
