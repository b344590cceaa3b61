import { computed, reactive, toRef } from 'vue'
import { validateTel } from '@/core/format'
import { askServer, endpointTable } from '@/core/server'
import type { LegalVisitor } from '@/core/store'
import { pathToBase64 } from '@/platform/photos'
import { complain, type Problem, usePhotoRecords, usePhotoUploads } from '@/ui'

type Stored = { result?: { url: string; filename: string } } | null

export const textFields = [
  { name: 'name', label: '姓　　名', placeholder: '请输入姓名' },
  { name: 'cardno', label: '证件号码', placeholder: '请输入证件号码' },
  { name: 'phone', label: '联系方式', placeholder: '请输入联系方式', type: 'tel' },
] as const

/** A lawyer, or somebody who comes along, as they are typed for one prison. */
export function usePersonForm(syoufk = '') {
  const typed = reactive<LegalVisitor>({ name: '', cardno: '', phone: '', files: [] })
  const { photosReady, areMissing } = usePhotoUploads()

  const { addresses, upload } = usePhotoRecords(
    toRef(typed, 'files'),
    ({ url }) => url,
    async ({ path }) => {
      const photo = { base64: await pathToBase64(path), syoufk }
      const { result } = await askServer<Stored>(endpointTable.remote_meeting_upload, photo)
      return result?.result && { ...result.result, syoufk }
    },
  )

  /** Papers that another prison was given cannot be used here. */
  function fill({ name = '', cardno = '', phone = '', files = [] }: Partial<LegalVisitor>) {
    Object.assign(typed, { name, cardno, phone, files: files.filter((file) => file.syoufk === syoufk) })
  }

  /** As it is kept: blanks around a number would hide that two are the same. */
  const person = (): LegalVisitor => ({
    name: typed.name.trim(),
    cardno: typed.cardno.trim(),
    phone: typed.phone.trim(),
    files: [...typed.files],
  })

  const isComplete = computed(() => {
    const { name, cardno, phone, files } = person()
    return Boolean(name && cardno && phone && files.length)
  })

  /** Tells what is wrong, also with a photo, and answers whether nothing is. */
  async function isRight(...problems: Problem[]) {
    const { pass, msg } = validateTel(person().phone)
    return !complain([!pass, msg], ...problems) && (await photosReady())
  }

  return { typed, addresses, upload, fill, person, isComplete, isRight, areMissing }
}

export type PersonForm = ReturnType<typeof usePersonForm>
