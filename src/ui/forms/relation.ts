/** What somebody is to an inmate, as chosen and typed in a form. */
export interface Relation {
  /** An entry of the list of relations. */
  relation: string
  otherRelation: string
}

export const wantsOwnWords = ({ relation }: Relation) => relation.includes('其')

export const relationToSend = (entries: Relation) =>
  wantsOwnWords(entries) ? entries.otherRelation : entries.relation
