/*
 * Drives two failing tries through one `codeProof` closure and looks at what each throws. The
 * mocked `familyByCode` rejects twice, so the second outcome depends on what the closure remembers
 * of the first.
 */
import { expect, test, vi } from 'vitest'
import { familyByCode } from '../session'
import { codeProof } from './codeProof'

vi.mock('../session', () => ({ familyByCode: vi.fn() }))

const lost = { errMsg: 'timeout' }
const disturbed = { http: 200, code: 500 }
const wrong = { status: 0, message: '验证码错误' }
const maybeUsed = { message: expect.stringContaining('可能已被使用') }

test.each([
  ['a wrong code', [wrong, wrong], wrong],
  ['one whose first answer was lost', [lost, wrong], maybeUsed],
  ['one whose first answer came from a disturbed service', [disturbed, wrong], maybeUsed],
  ['one while the service is disturbed', [lost, disturbed], disturbed],
])('what people hear of %s', async (_, failures, heard) => {
  const prove = codeProof()
  const [first, second] = failures
  vi.mocked(familyByCode).mockRejectedValueOnce(first).mockRejectedValueOnce(second)
  // The first failure must come through as the same object. Both tries need the same number and
  // code, which form the key that the memory goes by.
  await expect(prove('13800138000', '123456')).rejects.toBe(first)
  await expect(prove('13800138000', '123456')).rejects.toMatchObject(heard)
})
