export { countMessages, joinCommunity } from './account/community'
export { isRealNamed } from './realName'
