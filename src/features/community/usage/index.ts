export { cleanLocal, setContentTag, setUserViewPath } from './usage'
