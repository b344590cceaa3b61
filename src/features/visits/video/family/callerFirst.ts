import type { FamilyInfo, Visitor } from '@/core/store'

type Person = Pick<FamilyInfo, 'idcard' | 'name'>

/** Whether a family member is the person who is signed in. */
export const isCaller = (member: Visitor, caller: Person) =>
  Boolean(caller.idcard && member.idcard === caller.idcard) ||
  Boolean(caller.name && member.name === caller.name)

/**
 * The signed-in person first, the others in their order. The identity number tells who that is; the name helps where
 * the number is registered twice or not at all.
 */
export function callerFirst(members: readonly Visitor[], { idcard, name }: Person) {
  const known = members.filter((member) => idcard && member.idcard === idcard)
  const isFirst = (member: Visitor) => {
    if (known.length === 1) return member === known[0]
    return member.name === name && (!known.length || known.includes(member))
  }
  return [...members.filter(isFirst), ...members.filter((member) => !isFirst(member))]
}
