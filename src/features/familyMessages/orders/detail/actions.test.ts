/*
 * Checks which actions an order offers as its payment and its refund stand. Each row is one case,
 * and toEqual compares positions too, so the actions have to come in the order in which actionsFor
 * builds them.
 */
import { expect, it } from 'vitest'
import type { MessageOrder } from '../messageOrder'
import { actionsFor, type OrderAction } from './actions'

const paid = { payStatus: '1', isRefund: 'Y' }

it.each<[Partial<MessageOrder>, string | undefined, OrderAction[]]>([
  [{ payStatus: '0' }, undefined, ['cancel', 'pay']],
  [{ payStatus: '0', type: '2' }, undefined, ['pay']],
  [{ payStatus: '3' }, undefined, []],
  [{ payStatus: '10' }, undefined, []],
  [paid, undefined, ['applyForRefund']],
  [paid, 'DENY', ['applyForRefund', 'showRefund']],
  [{ ...paid, isRefund: 'N' }, 'CANCELED', []],
  [{ ...paid, checkStatus: '2' }, 'DENY', []],
  [{ ...paid, type: '2' }, undefined, []],
  [{ payStatus: '5' }, 'REFUNDED', ['showRefund']],
  [{ payStatus: '7' }, undefined, ['delete']],
  [{ payStatus: '7' }, 'WAIT_ACCEPT', ['delete', 'showRefund']],
])('an order %j whose refund stands at %s offers %j', (own, refundStatus, actions) => {
  // The row's own fields come last and win: type '2' replaces '1' here, which costs an unpaid
  // order its 'cancel'.
  const order = { type: '1', messageMode: 1, checkStatus: '0', ...own } as MessageOrder
  expect(actionsFor(order, refundStatus)).toEqual(actions)
})
