export { forgetOrder, noteCancelled, noteHeard } from './heard'
