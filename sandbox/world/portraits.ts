/*
 * Draws one of four figures as an SVG group and serves it as a square portrait. `person` can also
 * be placed in other drawings, since it brings no SVG element of its own; `portraitOf` adds that
 * and a plain ground.
 */
import { served } from './files'

interface Looks {
  skin: string
  hair: string
  clothes: string
  /** Down to the shoulders. */
  long?: boolean
}

/**
 * The keys become the type `Person`, so `satisfies` stands here in place of an annotation that
 * would widen them.
 */
const people = {
  grandmother: { skin: '#eec3a0', hair: '#d9d5cf', clothes: '#8d5a6b' },
  mother: { skin: '#f1c7a5', hair: '#4a3428', clothes: '#d9776a', long: true },
  father: { skin: '#e5b48f', hair: '#3a2e28', clothes: '#5b7c9d' },
  child: { skin: '#f6d0b1', hair: '#54392a', clothes: '#f3bd4e' },
} satisfies Record<string, Looks>
type Person = keyof typeof people

/** Somebody's drawing, from the middle of the face. */
export function person(name: Person, x: number, y: number, size: number) {
  // Typed as `Looks` because not every entry has `long`.
  const { skin, hair, clothes, long }: Looks = people[name]
  // Painted from back to front: long hair, body, neck, face, fringe, features. The origin is the
  // middle of the face, which is 104 wide and 124 high before scaling.
  return `<g transform="translate(${x} ${y}) scale(${size})">${long ? `<path d="M-62-20q0-74 62-74t62 74v92H-62z" fill="${hair}"/>` : ''}
<path d="M-104 700V260q-6-156 74-166h60q80 10 74 166v440z" fill="${clothes}"/><path d="M-20 50h40v44q-20 26-40 0z" fill="${skin}"/><path d="M-20 66q20 14 40 0v10q-20 14-40 0z" fill="#000" opacity=".08"/>
<ellipse rx="52" ry="62" fill="${skin}"/><path d="M-56-4q-8-74 56-76t56 76q-12-34-40-42q-40 22-72 42z" fill="${hair}"/>
<path d="M-27 4q7-8 14 0M13 4q7-8 14 0M-14 30q14 13 28 0" stroke="#6b4636" stroke-width="4" stroke-linecap="round" fill="none"/>
<circle cx="-30" cy="22" r="9" fill="#f08f7c" opacity=".35"/><circle cx="30" cy="22" r="9" fill="#f08f7c" opacity=".35"/></g>`
}

/** Gives the address of somebody's portrait; it holds on whatever port the stand-in runs. */
export const portraitOf = (name: Person) =>
  served(
    '/server/',
    `portrait-${name}`,
    () =>
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 300" width="300" height="300"><rect width="100%" height="100%" fill="#cfe3ff"/>${person(name, 150, 140, 1.4)}</svg>`,
  )
