/*
 * Checks how a number of photos becomes a package, a price in fen and a count of missing photos,
 * and which limits follow from a price list. The lists are deliberately unsorted, since the choice
 * goes by size and not by position.
 */
import { expect, it } from 'vitest'
import type { PhotoPackage } from '@/core/store'
import { choosePackage, limitsOf, photosMissing, photosPrice } from './packages'

const pack = (
  imgNumber: number,
  money: number,
  discountCost = 0,
  title = `${imgNumber}张`,
): PhotoPackage => ({
  id: `photos-${imgNumber}`,
  title,
  imgNumber,
  money,
  discountCost,
})
const normal = [pack(10, 20), pack(1, 2), pack(3, 5)]
const openEnded = [pack(20, 1.5, 0, '更多'), ...normal]
/**
 * For 12 photos the package of 10 costs 18 instead of 20, and two more cost 1.5 each: 1800 + 300 =
 * 2100 fen, against 2000 + 300 = 2300 in full.
 */
const reduced = [pack(20, 1.5, 0, '更多'), pack(10, 20, 18), pack(1, 2), pack(3, 5)]

it.each<[string, PhotoPackage[], number, [fen: number, fullFen: number, missing: number]]>([
  ['the smallest package before any photo', normal, 0, [200, 200, 1]],
  ['a package that is not full', normal, 2, [500, 500, 1]],
  ['a full one', openEnded, 10, [2000, 2000, 0]],
  ['photos beyond the largest one', openEnded, 12, [2300, 2300, 0]],
  ['the same with a discount on it', reduced, 12, [2100, 2300, 0]],
  ['photos kept from a paper with larger packages', normal, 14, [2000, 2000, 0]],
  ['photos that no package is sold for', [], 2, [0, 0, 0]],
])('prices %s', (_, packages, count, expected) => {
  const choice = choosePackage(packages, count)
  const { fen, fullFen } = photosPrice(choice, count)
  expect([fen, fullFen, photosMissing(choice, count)]).toEqual(expected)
})

it('limits photos to the largest package, and says from where on each costs extra', () => {
  const common = { minlen: 1, limit: 10 }
  expect(limitsOf(normal)).toEqual({ ...common, more: false, excess: 0, maxlen: 10 })
  // The open-ended entry is the largest at 20, so the limit comes from the second largest, 10.
  expect(limitsOf(openEnded)).toEqual({ ...common, more: true, excess: 150, maxlen: 20 })
})
