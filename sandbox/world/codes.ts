import { needs, okByCode, operations } from '../server/operations'
import { registry } from '../server/registry'

const lists = registry<string[]>('code list')

/** Lists of choices and single settings, by the names that the app asks for. */
export const addCodeLists = lists.addAll

export default operations({
  syCodeList: needs('type|keytype', ({ data }) =>
    okByCode((lists.get(data.type ?? data.keytype) ?? []).map((content) => ({ content }))),
  ),
})
