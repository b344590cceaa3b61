export { forgetOrder, noteHeard } from './heard'
