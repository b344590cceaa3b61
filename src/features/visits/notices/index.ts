export { bookingNotice } from './bookingNotice'
export { findNotice } from './findNotice'
