import { ask } from '../dialog/dialogs'

/** A sending that may have been made, though no answer has come or the server has said no, and of which no list tells. */
interface Untold {
  /** "预约", "添加" … */
  what: string
  /** Which one: "李明 2026-12-30 10:00". */
  name?: string
  /** How people find out. */
  check?: string
}

export const untoldNews = ({ what, name = '这次', check = '向单位核实' }: Untold) =>
  `没有收到回复，${name}的${what}可能已经提交成功。请${check}，没有成功再重新提交。`

export const mayRepeat = ({ what, name = '上次', check = '向单位核实' }: Untold) =>
  ask({
    title: `可能会重复${what}`,
    msg: `${name}的${what}可能已经提交成功。请先${check}。仍然要提交这次的${what}吗？`,
    cancelLabel: '先不提交',
    successLabel: '再次提交',
  })

export const extraNews = ({ what, name, check = '向单位核实' }: Untold) =>
  `之前没有成功的${name ? `${name}的` : ''}${what}后来也成功了，多了一次。请${check}。`
