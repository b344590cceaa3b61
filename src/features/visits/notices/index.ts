export { bookingNotice } from './bookingNotice'
