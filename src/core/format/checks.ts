/**
 * A number of the mainland, Hong Kong, Macau or Taiwan, as typed behind `prefix`. Only its end counts, so a mainland number
 * that lacks a digit could pass for one of the others: its length is looked at as well. Behind +852 the whole counts: a
 * number of Hong Kong, or one of the mainland that people type there, too.
 */
export function isPhoneNumber(text: string, prefix = '+86') {
  if (prefix === '+86' && text.startsWith('1') && text.length !== 11) return false
  if (prefix === '+852') return /^([4-9]\d{7}|1[3-9]\d{9})$/.test(text)
  return /1[3-9]\d{9}$|[69]\d{7}$|09\d{8}$|6\d{5}$/.test(text)
}

/** 8 to 20 letters, digits and symbols, of more than one kind. */
export const isPassword = (text: string) =>
  /^(?!\d+$)(?![A-Za-z]+$)(?![~!@#$%^&*?]+$)[\w~!@#$%^&*?]{8,20}$/.test(text)

/** The shape of an identity card's number; `tidyIdCard` comes before. */
export const isIdCard = (text: string) =>
  /^[1-9]\d{5}(18|19|20|3\d)\d{2}(0[1-9]|1[0-2])([0-2][1-9]|10|20|30|31)\d{3}[\dXx]$/.test(text)

/** Keyboards write full-width digits, and what was copied from WeChat may hold signs that nobody sees. */
function tidyNumber(text: string, isRight: (number: string) => boolean) {
  const number = text.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')
  return isRight(number) ? number : text
}

/** For the tap that submits. What is no such number stays as typed. */
export const tidyIdCard = (text: string) => tidyNumber(text, isIdCard)
export const tidyPhone = (text: string) => tidyNumber(text, (number) => /^\d+$/.test(number))

/** The same for a name that `isNoName` judges: keyboards write other dots for "·". */
export const tidyName = (text: string) => text.replace(/[•・．]/g, '·').replace(/\p{Cf}/gu, '')

/** A blank within the text, or a sign that no name or number holds. */
export const hasSpecialCharacter = (text: string) =>
  /[ `~!@#$^&*()=|{}':;,[\].<>/?《》！￥…（）—【】‘；：”“。，、？]/.test(text.trim())

export const specialCharacterWarning = (text: string) =>
  hasSpecialCharacter(text) ? '请不要输入特殊字符,或空格' : undefined

/** A landline or a mobile number; `msg` is what to tell the user. */
export function validateTel(text: string) {
  const pass = /^(0\d{2,3}-?\d{7,8}|1[3-9]\d{9})$/.test(text)
  return { pass, msg: pass || !text ? '' : '电话号码验证有误' }
}

const address = (() => {
  const name = "0-9a-z_!~*'()-"
  const user = "[0-9a-z_!~*'().&=+$%-]+"
  const host = `(([0-9]{1,3}.){3}[0-9]{1,3}|([${name}]+[^${name}])*[${name}]*[0-9a-z].[a-z]{2,6})`
  const path = "(/?|(/[0-9a-zA-Z_!~*'().;?:@&=+$,%#-]+)+/?)"
  return new RegExp(`^((https?|ftp|rtsp|mms)?://)?((${user}: )?${user}@)?${host}(:[0-9]{1,4})?${path}$`)
})()

/** Whether a unit has a server of its own that can be asked. */
export const IsURL = (text: string) => address.test(text)

export const extractEnglishValue = (text: string) => text.replace(/[^A-Za-z]/g, '')
export const extractNumberValue = (text: string) => text.replace(/\D/g, '')

export const isEmptyObject = (record: object) => Object.keys(record).length === 0
