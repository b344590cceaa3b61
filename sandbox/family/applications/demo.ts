/*
 * Gives the demo family a history of twelve applications, so that its list has entries in each
 * state used here. Each short line of the history is joined with a relative of the demo inmate and
 * with a unit to make a full row. The rows go into the same list that review.ts reads and adds to,
 * all under the demo account, whichever relative they name.
 */
import type { FamilyVerifyRow } from '../../../src/core/server/records'
import { now } from '../../server/clock'
import { onFirstDay } from '../../server/state'
import { addAgreements } from '../../world/agreements'
import { applications } from '../../world/applications'
import { demoFamily } from '../../world/demoFamily'
import { picture } from '../../world/files'
import { familyOf, inmates } from '../../world/people'
import { unit } from '../../world/units'

addAgreements({
  452: `已提交的身份登记资料不能直接修改。
如果资料有误或审批未通过，请点击“添加家属身份信息”，填写正确的资料后重新提交。
已通过的资料需要变更时，请联系客服或亲人所在的单位。`,
})

const day = 24 * 3600_000
const photo = (words: string) => picture('/server/', words, '686x432')

/** The newest first: state, which of the inmate's relatives, unit, and the reviewer's reason. */
const history: [result: string, relative: number, syoufk: string, checkreason?: string][] = [
  ['W', 0, 'jy-beihu'],
  ['Y', 0, 'jy-qingshan'],
  ['N', 1, 'jy-qingshan', '户口本照片不清晰，请重新拍摄'],
  ['C', 2, 'jy-qingshan', '请补充结婚证照片'],
  ['Q', 3, 'jy-qingshan'],
  ['O', 0, 'jy-qingshan'],
  ['N', 0, 'jy-linjiang', '本单位查无此人，请核对编号'],
  ['Q', 1, 'jy-linjiang'],
  ['C', 3, 'jy-qingshan', '身份证已过有效期'],
  ['O', 2, 'jy-qingshan'],
  ['N', 2, 'jy-linjiang', '本单位查无此人，请核对编号'],
  ['Q', 0, 'jy-dongling'],
]

onFirstDay('applications of the demo family', () => {
  // The inmate must exist and have at least four relatives, because the history refers to
  // positions 0 to 3; a missing one would stop the filling at the destructuring below.
  const inmate = inmates.find(({ code }) => code === demoFamily.inmate)!
  for (const [index, [result, relative, syoufk, checkreason]] of history.entries()) {
    const { name, idcard, phone, relation } = familyOf(inmate)[relative]!
    const { name: syouname, type: syoutype } = unit(syoufk)
    // Ids count down while the rows grow older: the first is application-12 from 2 days ago, the
    // next application-11 from 22 days ago, the last application-1 from 222 days ago. With these
    // twelve in the list, review.ts goes on with application-13.
    const row: FamilyVerifyRow = {
      id: `application-${history.length - index}`,
      result,
      checkreason,
      creuser: demoFamily.id,
      syoufk,
      syouname,
      syoufkname: syouname,
      syoutype,
      name,
      idcard,
      phone,
      relation,
      relationType: 'relate',
      datatype: '1',
      area: '广东省广州市天河区',
      address: '和平路12号',
      perinfoname: inmate.name,
      perinfoidcard: inmate.code,
      perinfotype: 'code',
      idcardhead: photo('身份证国徽面'),
      idcardtail: photo('身份证头像面'),
      datainfo: ['户口本本人页', '户口本亲人页'].map((words) => ({
        photo: photo(words),
        note: '',
        type: 'booklet',
      })),
      cretime: now().getTime() - (2 + index * 20) * day,
    }
    // Keeps the order of the history, newest first. Requests do not sort the list, and new
    // applications are put at its front.
    applications.push(row)
  }
})
