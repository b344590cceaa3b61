/** What the steps of a remote meeting have in common. */
export const remoteSteps = {
  bar: '家属远程会见预约',
  steps: ['选择单位', '会见单位', '服刑人员', '会见家属', '会见时间'],
}
