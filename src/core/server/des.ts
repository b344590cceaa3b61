/**
 * The block cipher under the string cipher: DES, except that the server takes the second half of the key's bits in an
 * order of its own. A block is two halves of 32 bits; bits are counted from 1, the most significant first.
 */
export type Block = readonly [high: number, low: number]

export function once<T>(make: () => T) {
  let made: T | undefined
  return () => {
    made ??= make()
    return made
  }
}

/** Both the shuffle of a block and the key's bits read the block, eight rows of eight bits, by columns upwards. */
const column = (lowest: number) => Array.from({ length: 8 }, (_, i) => lowest - 8 * i)
const shuffle = [58, 60, 62, 64, 57, 59, 61, 63].flatMap(column)
const shuffleBack = shuffle.map((_, i) => shuffle.indexOf(i + 1) + 1)
const keyBits = [57, 58, 59, 60, 61, 62, 63].flatMap(column)
const keyHalves = [keyBits.slice(0, 28), keyBits.slice(28)]
const turns = [1, 2, 4, 6, 8, 10, 12, 14, 15, 17, 19, 21, 23, 25, 27, 28]
const roundKeyBits = [
  [14, 17, 11, 24, 1, 5],
  [3, 28, 15, 6, 21, 10],
  [23, 19, 12, 4, 26, 8],
  [16, 7, 27, 20, 13, 2],
  [41, 52, 31, 37, 47, 55],
  [30, 40, 51, 45, 33, 48],
  [44, 49, 39, 56, 34, 53],
  [46, 42, 50, 36, 29, 32],
]

/** Eight substitution boxes of four rows. */
const boxes = [
  'E4D12FB83A6C5907 0F74E2D1A6CB9538 41E8D62BFC973A50 FC8249175B3EA06D',
  'F18E6B34972DC05A 3D47F28EC01A69B5 0E7BA4D158C6932F D8A13F42B67C05E9',
  'A09E63F51DC7B428 D709346A285ECBF1 D6498F30B12C5AE7 1AD069874FE3B52C',
  '7DE3069A1285BC4F D8B56F03472C1AE9 A690CB7DF13E5284 3F06A1D8945BC72E',
  '2C417AB6853FD0E9 EB2C47D150FA3986 421BAD78F9C5630E B8C71E2D6F09A453',
  'C1AF92680D34E75B AF427C9561DE0B38 9EF528C3704A1DB6 432C95FABE17608D',
  '4B2EF08D3C975A61 D0B7491AE35C2F86 14BDC37EAF680592 6BD814A7950FE23C',
  'D2846FB1A93E50C7 1FD8A374C56B0E92 7B419CE206ADF358 21E74A8DFC90356B',
].map((rows) => rows.split(' '))
const spread = [
  ...[16, 7, 20, 21, 29, 12, 28, 17, 1, 15, 23, 26, 5, 18, 31, 10],
  ...[2, 8, 24, 14, 32, 27, 3, 9, 19, 13, 30, 6, 22, 11, 4, 25],
]

/** What each six bits before each box become, already spread over the half block. */
const substitutions = once(() => {
  const substituted = new Int32Array(8 * 64)
  boxes.forEach((rows, box) => {
    for (let six = 0; six < 64; six++) {
      const row = ((six >> 4) & 2) | (six & 1)
      const digit = Number.parseInt(rows[row]![(six >> 1) & 15]!, 16) << (28 - 4 * box)
      substituted[box * 64 + six] = pick([digit, 0], spread)
    }
  })
  return substituted
})

/** The bits of a block at these places, as one number. */
function pick([high, low]: Block, places: readonly number[]) {
  let bits = 0
  for (const place of places) {
    bits = (bits << 1) | ((place > 32 ? low >>> (64 - place) : high >>> (32 - place)) & 1)
  }
  return bits
}

type Permutation = readonly [high: number[], low: number[]]
const halved = (places: number[]): Permutation => [places.slice(0, 32), places.slice(32)]
const permute = (block: Block, [high, low]: Permutation): Block => [pick(block, high), pick(block, low)]

/** The sixteen round keys of a key block, two words each: for the boxes 2 4 6 8 and for the boxes 1 3 5 7. */
export function roundKeys(key: Block): number[] {
  return turns.flatMap((turn) => {
    const turned = keyHalves.flatMap((half) => [...half.slice(turn), ...half.slice(0, turn)])
    const words = [0, 0]
    roundKeyBits.forEach((places, box) => {
      const ofKey = places.map((place) => turned[place - 1]!)
      const six = pick(key, ofKey)
      words[1 - (box % 2)]! |= six << (24 - 8 * (box >> 1))
    })
    return words
  })
}

/** For deciphering, the round keys are run through from the last to the first. */
export const reversed = (keys: Int32Array) => keys.map((_, i) => keys[keys.length - 2 - i + 2 * (i % 2)]!)

const shuffled = halved(shuffle)
const back = halved(shuffleBack)

function mixed(substituted: Int32Array, half: number, evenKey: number, oddKey: number) {
  const even = ((half << 1) | (half >>> 31)) ^ evenKey
  const odd = ((half >>> 3) | (half << 29)) ^ oddKey
  return (
    substituted[(odd >>> 24) & 63]! ^
    substituted[64 + ((even >>> 24) & 63)]! ^
    substituted[128 + ((odd >>> 16) & 63)]! ^
    substituted[192 + ((even >>> 16) & 63)]! ^
    substituted[256 + ((odd >>> 8) & 63)]! ^
    substituted[320 + ((even >>> 8) & 63)]! ^
    substituted[384 + (odd & 63)]! ^
    substituted[448 + (even & 63)]!
  )
}

/** One pass for every sixteen round keys. Between two passes the shuffles undo each other and are left out. */
export function passes(block: Block, keys: Int32Array): Block {
  const substituted = substitutions()
  let [left, right] = permute(block, shuffled)
  for (let pass = 0; pass < keys.length; pass += 32) {
    for (let i = pass; i < pass + 32; i += 2) {
      const next = left ^ mixed(substituted, right, keys[i]!, keys[i + 1]!)
      left = right
      right = next
    }
    const swapped = left
    left = right
    right = swapped
  }
  return permute([left, right], back)
}
