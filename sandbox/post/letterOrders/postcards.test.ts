import { beforeEach, expect, test } from 'vitest'
import '../../money/coupons/demo'
import './demo'
import type { Call, Data, Operation } from '../../server/operations'
import { reset } from '../../server/state'
import { keepText } from '../../world/files'
import { accounts } from '../../world/people'
import letters from './operations'
import postcards from './postcard'

beforeEach(reset)
const server = 'http://localhost/server/'
const ask = (operation: Operation | undefined, data: Data) =>
  operation!({ data, caller: accounts[0]!, server } as Call) as Data

const upload = (text: string) => keepText(server, `data:image/png;base64,${text}`)
const order = (own: Data = {}) => ({
  orderType: 2,
  addressId: 'address-1',
  sendType: 'card-post-registered',
  emailTemplateId: 'card-1-3',
  tmEmailOrderContent: { emailContent: '平安', emailAllContent: '妈妈' },
  tmEmailOrderPhotoList: [{ photoUrl: upload('aaaa').relativePath }],
  pdfUrl: upload('bbbb').relativePath,
  postcardImg: upload('cccc').absolutePath,
  params: '{"postcardTemplate":{}}',
  ...own,
})
const place = (own?: Data): string => ask(letters.mailorder_save, order(own)).result

test('charges for template and postage, and shows both sides', () => {
  const wish = order()
  const id = place(wish)
  expect(ask(letters.maildetail2, { id }).result.consumeAccount).toBe(1.5 + 3.8)
  const side = (address: string) => address.replace('/server/', server)
  expect(ask(postcards.previewPostcard, { id }).result).toEqual({
    positiveImg: side(wish.tmEmailOrderPhotoList[0]!.photoUrl),
    backgroundImg: side(wish.pdfUrl),
  })
})
