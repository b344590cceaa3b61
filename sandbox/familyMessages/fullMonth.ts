/*
 * Adds a panel action that sends short letters to one inmate until the account has none left for
 * this month. Each counts as soon as it is kept, which brings the loop to its end.
 */
import { panelAction } from '../server/panelAction'
import { familyOf } from '../world/people'
import { writerTo } from './answers'
import { leftThisMonth } from './messages'
import { sendMessage } from './sending'

panelAction('家信：写满本月的家书', ({ account, server }) => {
  const inmate = account && writerTo(account)
  if (!inmate) return '请先关联已开通家信服务的单位'
  const { code: perinfoCode, syoufk } = inmate
  const { id: contactId } = familyOf(inmate).find((one) => one.account === account.id)!
  const letter = { messageMode: '1', syoufk, perinfoCode, contactId, content: '想你了。' }
  while (leftThisMonth(account, syoufk, 1)) sendMessage(account, letter, server)
  return `${account.name}本月不能再写家书；没有付款的可以取消`
})
