import type { OrderService } from './orderKind'

/**
 * The services that give way to a status page as they are paid, by their names: the payment in flight may be another
 * one's. Only the app knows them all.
 */
export const inFlightServices: Partial<Record<string, () => Promise<OrderService<unknown>>>> = {}
