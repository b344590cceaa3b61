import { computed, reactive, toRef } from 'vue'
import { validateTel } from '@/core/format'
import { askServer, endpointTable, unrefused } from '@/core/server'
import type { LegalVisitor } from '@/core/store'
import { pathToBase64 } from '@/platform/photos'
import { complain, type Problem, useLeaving, usePhotoRecords, usePhotoUploads } from '@/ui'
import type { LawyerBooking } from '../lawyerBooking'

type Stored = { result?: { url: string; filename: string } } | null

export const textFields = [
  { name: 'name', label: '姓　　名', placeholder: '请输入姓名' },
  { name: 'cardno', label: '证件号码', placeholder: '请输入证件号码' },
  { name: 'phone', label: '联系方式', placeholder: '请输入联系方式', type: 'tel' },
] as const

/** As it is kept: blanks around a number would hide that two are the same. */
const withoutBlanks = ({ name, cardno, phone, files }: LegalVisitor): LegalVisitor => ({
  name: name.trim(),
  cardno: cardno.trim(),
  phone: phone.trim(),
  files: [...files],
})

/** A lawyer, or somebody who comes along, as they are typed for one prison. */
export function usePersonForm(booking: LawyerBooking) {
  const { syoufk = '' } = booking.prison
  const isReloaded = Boolean(booking.typed)
  booking.typed ??= { name: '', cardno: '', phone: '', files: [] }
  const typed = reactive(booking.typed)
  let first = ''
  const { photosReady, areMissing } = usePhotoUploads()

  const { addresses, upload } = usePhotoRecords(
    toRef(typed, 'files'),
    ({ url }) => url,
    async ({ path }) => {
      const photo = { base64: await pathToBase64(path), syoufk }
      const { result } = unrefused(await askServer<Stored>(endpointTable.remote_meeting_upload, photo))
      return result?.result && { ...result.result, syoufk }
    },
  )

  const person = () => withoutBlanks(typed)

  /** What people find in the form. Papers that another prison was given cannot be used here. */
  function begin({ name = '', cardno = '', phone = '', files = [] }: Partial<LegalVisitor> = {}) {
    const known = { name, cardno, phone, files: files.filter((file) => file.syoufk === syoufk) }
    first = JSON.stringify(withoutBlanks(known))
    if (!isReloaded) Object.assign(typed, known)
  }
  useLeaving(() => areMissing() || JSON.stringify(person()) !== first)

  const isComplete = computed(() => {
    const { name, cardno, phone, files } = person()
    return Boolean(name && cardno && phone && files.length)
  })

  /** Tells what is wrong, also with a photo, and answers whether nothing is. */
  async function isRight(...problems: Problem[]) {
    const { pass, msg } = validateTel(person().phone)
    return !complain([!pass, msg], ...problems) && (await photosReady())
  }

  return { typed, addresses, upload, begin, person, isComplete, isRight, areMissing }
}

export type PersonForm = ReturnType<typeof usePersonForm>
