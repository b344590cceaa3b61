import { needs, okByCode, operations } from '../server/operations'
import { familyRecord } from './familyRecord'

/** What the app does with the phone itself: pushes find it, and visits ring on it. */
export default operations({
  upload_push_registrationId: needs('id regid=', ({ data, caller }) => {
    caller.regid = String(data.regid)
    return okByCode('')
  }),

  get_infoById: ({ caller, header }) => okByCode(familyRecord(caller, header)),

  getCloudroomInfor: ({ caller }) =>
    okByCode({
      serverList: 'https://meeting.tamsel.example:8443',
      authAcnt: `family_${caller.phone}`,
      authPswd: `meeting-${caller.id}`,
    }),
})
