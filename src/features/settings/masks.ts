/** "138****8000" */
export const maskedPhone = (phone = '') => phone && `${phone.slice(0, 3)}****${phone.slice(7)}`

/** "440106****0028"; a number with letters in its middle, or a short one, is shown whole. */
export const maskedIdcard = (idcard = '') => idcard.replace(/^(.{6})\d+(.{4})$/, '$1****$2')
